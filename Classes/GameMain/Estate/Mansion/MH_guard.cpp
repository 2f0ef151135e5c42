// Up to four heroes who guard the mansion. The same slots as those of assistants hold them, with higher numbers.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Core/role/RoleMansion.h"
#include "Classes/GameMain/Estate/Mansion/mansion.h"
#include "Classes/GameMain/kit/Heroes/HeroAssistantCCB.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/NodeActions.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Page.h"
#include "protocol/role.h"

// Guards follow directly on the assistants' slots, so slot - firstPost is the index of a post.
constexpr int firstPost = HeroAssistantCCB::lastAssistantSlot + 1, lastPost = HeroAssistantCCB::lastGuardSlot;

// A post in the yard, and who stands there.
class MH_guard_CCB : public Screen<MH_guard_CCB> {
public:
    static void describe(Spec& s) {
        s.click("GuardClick", &Self::GuardClick, "Guard").click("dismissClick", &Self::sendAway, "dismissBtn");
    }
    // Empties the post. It must run before setData, which only adds a hero and leaves open_ and
    // slot_ alone.
    void setPost(int slot, bool open);
    void setData(const Hero&, bool isFresh);

private:
    void loaded() override { Guard->setOpacity(0); }    // only felt
    void GuardClick();
    void sendAway();

    int slot_ = 0;
    bool open_ = false;
    HeroRef hero_;
    BIND(MenuItemImage, Guard, dismissBtn)
    BIND(Sprite, clothSign, spGuard, spGuard_2)
};
SCREEN(MH_guard_CCB)

class MH_guard : public Screen<MH_guard> {
private:
    void loaded() override;

    // Covers ccb_guard_1 to ccb_guard_4 and is indexed from 0; the slots from firstPost to
    // lastPost must not be more than these four.
    BoundList<MH_guard_CCB> posts_{*this, "ccb_guard_%d", 1, 4};
    BIND(Label, lblBR)
    BIND(NewScrollViewV2, svStatues)
    BIND(Sprite, spBuilding)
};
SCREEN(MH_guard)

Node* mansion::makeGuards() { return MH_guard::createInstance(); }

// ---- Drawing

void MH_guard::loaded() {
    Role& player = *Role::self();
    if (!mansion::showYard(*spBuilding)) return;
    lblBR->setString("%d", player.getJinWeiFightPoint());
    const int64_t fresh = role<RoleHeroes>().chosenHeroUUID;    // his cell takes note of it, too
    // Compared with slot numbers, so this is the last open slot and not a count of guards. A value
    // below firstPost leaves every post closed.
    const int open = RoleAssist::getJinWeiOpenCountByMasterLv(role<RoleMansion>().level);

    std::map<int, HeroAssistantCCB*> cells;
    svStatues->clearItem();
    // First every post and its cell below are set up empty, then the heroes are put in, so a slot
    // without a hero needs no case of its own.
    for (int slot = firstPost; slot <= lastPost; ++slot) {
        posts_[slot - firstPost]->setPost(slot, slot <= open);
        cells[slot] = &addCell<HeroAssistantCCB>(*svStatues);
        cells[slot]->setGuardPost(slot, slot <= open);
    }
    svStatues->align({.flow = Flow::Across});

    player.resetRelationHeroList();
    for (const Hero* hero : player.getRelationHeroList()) {
        const int slot = hero->info.relationSlot;
        // The list holds assistants, too. Without this check their slots would lead outside posts_
        // and to empty entries in cells.
        if (slot < firstPost || slot > lastPost) continue;
        cells[slot]->initData(*hero);
        posts_[slot - firstPost]->setData(*hero, hero->info.uuid == fresh);
    }
}

void MH_guard_CCB::setPost(int slot, bool open) {
    slot_ = slot;
    open_ = open;
    // Forgets the former guard; otherwise GuardClick would still open his details.
    hero_ = {};
    clothSign->setVisible(open);
    spGuard->setVisible(false);
    spGuard_2->setVisible(true);
    dismissBtn->setVisible(false);
}

void MH_guard_CCB::setData(const Hero& hero, bool isFresh) {
    hero_ = &hero;
    clothSign->setVisible(false);
    spGuard_2->setVisible(false);
    dismissBtn->setVisible(true);
    const HeroTableData* row = HeroTableData::getById(hero.info.itemId);
    // Hidden when the table has no such hero or his picture can't be loaded.
    spGuard->setVisible(row && spGuard->initWithFile(row->sharePicture));
    if (!isFresh) return;
    const float scale = spGuard->getScale();
    // A new guard drops into place: at a scale of 1 he starts at 1.2, fades in for 0.2 seconds,
    // shrinks to 1 in another 0.2, and then the scene shakes.
    spGuard->setScale(scale * 1.2f);
    spGuard->runAction(Sequence::create({FadeIn::create(0.2f), ScaleTo::create(0.2f, scale),
                                         CallFunc::create(this, [](Node*) { GameShake::doShake(&mainScene(), 1, false); })}));
}

// ---- Taps

void MH_guard_CCB::GuardClick() {
    constexpr HeroReplaceState forGuard{5};
    if (!open_) return toast("MH_Tips_jinweiNOopen");
    // Noted before either page opens, so that the choice made there can be tied to this post.
    role<RoleHeroes>().relationPos = slot_;
    // A guard's details open from anywhere, but the choice of a new one only while the mansion is
    // the current page.
    if (hero_) mainScene().enterFightHeroDetail(hero_.uuid);
    else if (mainScene().m_nLayerState == Page::Mansion) mainScene().enterFightHeroReplace(0, forGuard, 0);
}

void MH_guard_CCB::sendAway() {
    // Slot 0 is below the guards' range, so loaded passes over a hero who has it.
    constexpr int noSlot = 0;
    role<RoleHeroes>().relationPos = slot_;    // the answer shows the posts anew
    request(STRUCT_NCS_ROLE_SET_RELATION_REQUEST{hero_.uuid, noSlot}, {.wait = true, .once = true});
}
