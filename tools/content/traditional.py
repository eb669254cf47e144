"""Traditional Chinese: the simplified texts, converted by OpenCC (Debian: opencc). The client itself doesn't need
it."""
import os
import shutil
import subprocess

from writer import ROOT, write

SIMPLIFIED = os.path.join(ROOT, "config/language/chinese")
BETWEEN = "\n#####\n"  # all files go through one call: starting OpenCC takes longer than converting
# Words that differ in Taiwan. OpenCC's own list includes office terms, and finds taxis in "的士兵".
WORDS = {
    "註銷賬": "刪除帳", "概率": "機率", "服務器": "伺服器", "登錄": "登入", "保存": "儲存", "數據": "資料", "信息": "資訊", "網絡": "網路", "設置": "設定",
    "激活": "啟用", "創建": "建立", "在線": "線上", "聯繫": "聯絡", "屏幕": "螢幕", "屏蔽": "封鎖", "設備": "裝置", "加載": "載入", "搜索": "搜尋",
    "查找": "尋找", "社區": "社群", "連接": "連線", "文本": "文字", "用戶": "使用者", "下劃線": "底線", "意大利": "義大利", "貝寧": "貝南", "奶酪": "乳酪",
    "充值": "儲值", "堵車": "塞車", "= 菜單": "= 選單", "遊客": "訪客", "郵箱": "信箱", "點贊": "按讚", "首充": "首儲", "通過郵件": "透過郵件",
    "預註冊": "事前登錄", "返利": "回饋", "不支持": "不支援", "倒計時": "倒數計時", "退出登入": "登出", "字符": "字元", "沒有響應": "沒有回應", "跳過教程": "跳過教學",
    "煙花": "煙火", "單詞": "單字", "會話": "工作階段", "消息校驗": "訊息驗證", "玩家的消息": "玩家的訊息", "點擊消息": "點擊訊息",
    "計劃": "計畫", "僱傭英雄": "僱用英雄", "清零": "歸零"
}
# Simplified characters that stand for several, where OpenCC picks the wrong one.
LETTERS = {
    "賬": "帳", "回覆": "回復", "沖垮": "衝垮", "膠要幹": "膠要乾", "遊過河": "游過河", "上游戲": "上遊戲", "海里": "海裡", "紋路里": "紋路裡", "鍾會響": "鐘會響", "磨面": "磨麵",
    "喂貓": "餵貓", "喂她": "餵她", "準你": "准你", "準見": "准見", "願雲止": "願云止", "不愈": "不癒", "綁松": "綁鬆", "粘了": "黏了", "捱打": "挨打", "周卡": "週卡",
    "贊": "讚", "巖": "岩", "杆槍": "桿槍", "揹包": "背包", "熔鍊": "熔煉", "百鍊": "百煉", "鍊金": "煉金", "維欽託利": "維欽托利", "安比奧裡克斯": "安比奧里克斯",
    "“": "「", "”": "」"
}


def read(name):
    with open(os.path.join(SIMPLIFIED, name), encoding="utf-8") as file:
        return file.read()


def make():
    if not shutil.which("opencc"):
        print("OpenCC is missing (apt install opencc): config/language/traditional is left as it was")
        return
    names = sorted(os.listdir(SIMPLIFIED))
    converted = subprocess.run(["opencc", "-c", "s2tw.json"], input=BETWEEN.join(map(read, names)),
                               capture_output=True, encoding="utf-8", check=True).stdout
    for word, better in (WORDS | LETTERS).items():
        converted = converted.replace(word, better)
    for name, text in zip(names, converted.split(BETWEEN), strict=True):
        write(f"config/language/traditional/{name}", text)
