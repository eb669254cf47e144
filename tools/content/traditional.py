"""Traditional Chinese: the simplified texts, converted by OpenCC (Debian: opencc). The client needs nothing of it."""
import os
import shutil
import subprocess

from writer import NOTE, ROOT, write

SIMPLIFIED = os.path.join(ROOT, "config/language/chinese")
BETWEEN = "\n#####\n"  # all files go through one call: starting OpenCC takes longer than converting
BETTER = {"重新整理": "刷新", "遮蔽": "封鎖"}  # OpenCC takes the words of office programs for "refresh" and "block"


def read(name):
    with open(os.path.join(SIMPLIFIED, name), encoding="utf-8") as file:
        return file.read()


def make():
    if not shutil.which("opencc"):
        print("OpenCC is missing: config/language/traditional stays as it is")
        return
    names = sorted(os.listdir(SIMPLIFIED))
    converted = subprocess.run(["opencc", "-c", "s2twp.json"], input=BETWEEN.join(map(read, names)),
                               capture_output=True, encoding="utf-8", check=True).stdout
    for word, better in BETTER.items():
        converted = converted.replace(word, better)
    for name, text in zip(names, converted.split(BETWEEN), strict=True):
        write(f"config/language/traditional/{name}", NOTE + text)
