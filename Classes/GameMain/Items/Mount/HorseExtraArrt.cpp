// The choice of a ranked mount's extra attribute, out of four. The first is free, and a change costs grass.
#include "Classes/GameMain/Items/Mount/feed.h"
#include "Classes/GameMain/kit/Items/mounts.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Page.h"
#include "protocol/mount.h"

// Holds a choice that stays local until the button is tapped. chosen_ is an id of
// FuShuXingTableData, not a place; 0 means none. setChoose turns a place into an id, refresh draws
// the marks and the cost from it, and the reply is dealt with outside the class.
class HorseExtraArrt : public Screen<HorseExtraArrt, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("qianghuaBtn_handler", &Self::qianghuaBtn_handler, "qianghuaBtn")
            .click("menuCallbackClose", &Self::dismiss)
            .clickEach("menuCallbackArrtibute%d", 1, places, &Self::setChoose);
    }
    void setData(MountRef);

private:
    static constexpr int places = 4;
    void refresh();
    void setChoose(int place);
    void qianghuaBtn_handler();

    MountRef mount_;
    int chosen_ = 0;
    BIND(Label, lblCost, lblDetail)
    BoundList<Node> buttons_{*this, "miArrtibute%d", 1, places}, marks_{*this, "spChooese%d", 1, places};
    BoundList<Sprite> pictures_{*this, "spArrt%d", 1, places};
};
SCREEN(HorseExtraArrt)

// Null for a place that offers nothing.
static const FuShuXingTableData* candidateAt(const Flag* mount, int index) {
    // A mount may offer fewer kinds than the screen has places; those past the end get null, and
    // refresh hides them.
    if (!mount || !mount->row || index >= std::ssize(mount->row->extraKinds)) return nullptr;
    return FuShuXingTableData::getById(mount->row->extraKinds[size_t(index)]);
}

void GameMainScene::enterHorseExtraArrt(int64_t mount) {
    if (auto* s = showLocked<HorseExtraArrt>(1)) s->setData(mount);
}

void HorseExtraArrt::setData(MountRef mount) {
    mount_ = mount;
    // The attribute that the mount already has is marked at first. With none, the first place is
    // chosen for him, and setChoose does the drawing itself.
    chosen_ = mount ? mount.get()->info.mountAttribute : 0;
    if (chosen_ == 0) setChoose(1);
    else refresh();
}

// ---- How it draws itself

void HorseExtraArrt::refresh() {
    const Flag* mount = mount_.get();
    for (int i = 0; i < places; ++i) {
        const FuShuXingTableData* candidate = candidateAt(mount, i);
        // The picture is loaded only for a candidate, and a button whose picture can't be loaded
        // stays hidden.
        buttons_[i]->setVisible(candidate && pictures_[i]->initWithFile(candidate->picture));
        marks_[i]->setVisible(candidate && candidate->id == chosen_);
    }
    if (!mount) return;
    // The value belongs to the mount's present rank, so another choice changes the text but not
    // the rank it is worked out for.
    const FlagTip tip = extraAttributeAt(chosen_, rankOf(*mount));
    lblDetail->setString("%s %s", tip.name, tip.value);
    lblCost->setString("%d", grassToChangeAttribute(*mount));
}

// ---- What each tap does

void HorseExtraArrt::setChoose(int place) {
    // Places count from 1 as in the layout's names, candidates from 0: a tap on place 3 takes
    // extraKinds[2].
    const FuShuXingTableData* candidate = candidateAt(mount_.get(), place - 1);
    chosen_ = candidate ? candidate->id : 0;
    refresh();
}

void HorseExtraArrt::qianghuaBtn_handler() {
    const Flag* mount = mount_.get();
    if (!mount) return;
    // Choosing the attribute it already has would spend grass for nothing, so no request goes out,
    // just as when nothing is chosen.
    if (chosen_ == 0 || chosen_ == mount->info.mountAttribute) toast("HORSE_PROMOTE_CHANGE_FUSHUXING_NO");
    else if (holdsItems(spiritGrass, grassToChangeAttribute(*mount), "HORSE_PROMOTE_NOHAVE_LINGCAO"))
        request(STRUCT_ROLE_FLAGE_SET_SHUXING{mount_.uuid, chosen_}, {.once = true});
}

// ---- What the reply does

static void showChosen(const STRUCT_ROLE_FLAGE_SET_SHUXING_RES& r) {
    constexpr int failed = 0;
    if (r.result == failed) toast("PROMOTE_SETSHUXING_SHIBAI");
    else if (mainScene().m_nLayerState == Page::MountTransform)
        mainScene().enterHorseTransForm(r.mountUuid);    // he may have left
}
static const SceneRows shown{showChosen};
