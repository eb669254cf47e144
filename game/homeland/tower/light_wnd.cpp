// The main tower's light, which strengthens the heroes who fight for the land.
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/link.h"
#include "game/homeland/building/attributes.h"
#include "game/homeland/map/build_picture.h"
#include "game/homeland/queues/work_panel.h"
#include "game/homeland/windows.h"

namespace {
// Drawn whole from the homeland's state by `refresh`. A tap on `begin` changes nothing here by
// itself: it sends the request, and the window redraws when the acknowledgement or a money update
// arrives.
class tzHomeLandMainTowerWnd : public qnBaseWnd {
public:
    tzHomeLandMainTowerWnd() : qnBaseWnd("homeland/homeland_maintower") {
        onTap("begin", [] {
            if (afford(kHomeBaseTable->mainTower.buff.cost)) send(GS_Homeland_MainTowerBuff_Req{});
        });
        onEvent(Event_Update_Money, [this] { refresh(); });
        onEvent(Event_Homeland_MainTowerBuff_Ack, [this] { refresh(); });
    }

    void refresh() {
        auto* tower = home->getMainBuild();
        // The lines below dereference the tower, so a homeland without one closes the window
        // instead.
        if (!tower) return hide();
        int light = homeland().MapInfo.MainTower.Light;
        text("title", nameAndLevel(*tower));
        showBuildPicture(*this, tower->Type, tower->Level);
        auto& picture = part<tzHomeLandBuildAnim>("building");
        picture.effectBuild.setAnimation(picture.shining(light > 0), true);
        setHomelandAttrTip(panel("figure"), tower->Type, levelText(levelOf(*tower)));
        part("shine").opacity = float(light) / MostHomeLight;
        // `lamp++` compares first and counts afterwards, so a light of 3 turns on the children 0,
        // 1 and 2 and turns off the rest. At 0 none is lit.
        for (int lamp = 0; Node * place : part("lamps").children()) Panel(*place).show("lit", lamp++ < light);
        // The light is the record's key as it stands, and 0 is looked up like the rest, since an
        // unlit tower isn't treated apart.
        text("light", homeLightRecords[light].description());
        say("fades", 13228, kHomeBaseTable->mainTower.buff.minute);  // "The light fades after %d minutes..."
        showHomeCost(panel("cost"), kHomeBaseTable->mainTower.buff.cost);
    }
};
}

void showHomeLandMainTowerWnd() { openWnd<tzHomeLandMainTowerWnd>(); }

LINK(homeland_tower) { withHomeland(showHomeLandMainTowerWnd); }

WINDOW(tzHomeLandMainTowerWnd, [] { withHomeland(showHomeLandMainTowerWnd); })
