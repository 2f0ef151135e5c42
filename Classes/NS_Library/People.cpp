/*
 * Runs those in a scene who answer to a finger: buttons, people with something to offer, and
 * masters who talk. A TouchLayer hung on somebody passes touches to him as a Touchable; an Npc
 * answers when the finger lifts, a Master as soon as it lands. The name of an Npc picks a row of
 * the table, whose update then follows the state of the role frame by frame. The wandering
 * merchant also goes round between talk and finishSay, which his speech bubble calls back.
 */
#include "Classes/NS_Library/People.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleTreasureMap.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/FightEffect.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/NS_Library/MasterTalk.h"
#include "Classes/NS_Library/ObjectMaker.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "protocol/treasuremap.h"
#include "stage/Skeleton.h"

namespace NS {

static const KindOf<Button> button{"Button"};
static const KindOf<Npc> npc{"Npc"};
static const KindOf<Master> master{"Master"};

// In 15 seconds of standing, an action gets on by 0.015 seconds.
constexpr float running = 1, standing = 0.001f;    // speeds: what stands isn't over

// ---- Buttons

bool Button::loadFromCD(const ObjectCD& cd) {
    if (!Sprite::loadFromCD(cd)) return false;
    // Held here, since removing it from this object could drop its last owner. The weak pointer in
    // Sprite goes on pointing to it inside the menu.
    const Ref<stage::Sprite> image = picture();
    image->removeFromParent(false);
    stage::MenuItemImage* item = stage::MenuItemImage::create(image.get());
    ::Menu* menu = createWithArray<::Menu>({item});
    menu->setAnchorPoint({0, 0});
    menu->setPosition(0, 0);
    addChild(menu);
    Needed needed(cd);
    const float width = needed.number("click_width"), height = needed.number("click_height");
    item->setContentSize({width, height});
    return bool(needed);
}

// ---- Under the finger

namespace {

class TouchLayer : public stage::Layer {
public:
    static void addTo(stage::Node& who) {
        auto* layer = stage::create<TouchLayer>();
        layer->setTouchPriority(-128);    // that of menus: what is drawn above him takes its touches first
        layer->setTouchEnabled(true);
        who.addChild(layer);
    }

    bool ccTouchBegan(stage::Touch& touch) override {
        const Ref<stage::Node> parent = getParent();
        auto* who = dynamic_cast<Touchable*>(parent.get());
        // The rectangle is in his own place, so the finger's point is brought there first.
        if (!who || !isShown() || !who->getRect().contains(parent->convertToNodeSpace(touch.location))) return false;
        who->touched();
        return true;
    }
    void ccTouchEnded(stage::Touch& touch) override {
        const Ref<stage::Node> parent = getParent();
        auto* who = dynamic_cast<Touchable*>(parent.get());
        // A finger that has gone far from where it landed is no tap.
        if (who && isClick(stage::length(touch.location - touch.start))) who->tapped();
    }
};

// Above somebody's head, until he speaks.
template<class X> MasterTalk* addBubble(X& who, void (X::*ended)()) {
    MasterTalk* bubble = MasterTalk::getOneInstance();
    bubble->setAnchorPoint({0, 0});
    bubble->setVisible(false);
    bubble->setCallBack({&who, ended});
    who.addChild(bubble, 10);
    return bubble;
}

void askForTreasureMaps() {
    if (role<RoleGuild>().guild.common.guildId == 0) return toast("TREASUREMAP_ARMY");
    mainScene().request(NCS_ROLE_TREASUREMAP_OPEN_REQUEST{}, {.wait = true});
}

}    // namespace

// ---- People with something to offer

struct Npc::Behaviour {
    std::string_view name;
    void (Npc::*update)();    // every frame
    void (*open)();
};

const Npc::Behaviour Npc::behaviours[] = {
    {"DaActivityTanHao", &Npc::bigActivity, [] { mainScene().enterActivityDaLayer(); }},
    {"shenmishangren", &Npc::mysteriousMerchant, [] { mainScene().NCAskActivityMallLastTime(); }},
    {"wumingshangren", &Npc::wanderingMerchant, [] { mainScene().NCAskWalkMallOpen(); }},
    {"TreasureMapTanHao", &Npc::treasureMap, askForTreasureMaps},
};

bool Npc::loadFromCD(const ObjectCD& cd) {
    if (!Sprite::loadFromCD(cd)) return false;
    Needed needed(cd);
    // Asked for only so that a block without it fails; the text isn't used here.
    needed.text("say");
    tanhao_ = needed.whole("tanhao");
    if (!needed) return false;
    const auto* known = std::ranges::find(behaviours, getName(), &Behaviour::name);
    // Scenery gets neither a touch layer nor updates, and its behaviour_ stays null.
    if (known == std::end(behaviours)) return true;
    behaviour_ = known;
    tip_ = findObjectByName(getName() + "tanhao", false);
    TouchLayer::addTo(*this);
    schedule(&Npc::update);
    // Has to follow the search for tip_, as the bubble takes its place from it.
    if (known->update == &Npc::wanderingMerchant) startTalking();
    return true;
}

void Npc::update(float) { (this->*behaviour_->update)(); }

void Npc::sayHi() {
    if (behaviour_) behaviour_->open();
}

stage::Sprite* Npc::addAbove(int effectId) {
    const stage::Rect body = pictureRect();
    // Over the middle of the picture, 10 above its top: one that reaches from 20 to 100 across,
    // with its top at 150, gets the effect at 60 and 160.
    stage::Sprite* effect = FightEffect::endless(effectId, {body.origin.x + body.size.width / 2, body.top() + 10});
    addChild(effect);
    return effect;
}

void Npc::showMark(bool on) {
    // Made on the first call, even if it is then hidden at once.
    if (!mark_) mark_ = addAbove(tanhao_);
    mark_->setVisible(on);
}

void Npc::bigActivity() {
    const auto& events = role<RoleEvents>();
    showMark(events.daActivityTanhao);
    // The friend below is looked for only when this one's visibility has to change.
    if (isVisible() == events.daActivityOpen) return;
    setVisible(events.daActivityOpen);
    const auto* around = dynamic_cast<Object*>(getParent());
    if (Object* friendOfHis = around ? around->findObjectByName("daActivityNpc1", false) : nullptr)
        friendOfHis->setVisible(events.daActivityOpen);
}

void Npc::mysteriousMerchant() {
    setVisible(role<RoleDrawEvents>().mysteryMerchantFlag);
    if (tip_) tip_->setVisible(role<RoleDrawEvents>().mysteryMerchantShown);
}

void Npc::treasureMap() {
    constexpr int finishedEffect = 9031;
    const auto& maps = role<RoleTreasureMap>();
    // From level 30 on. The two marks exclude each other: once a treasure waits, the announcement
    // gives way to the finished effect.
    setVisible(Role::self()->GetRoleValue(RV_LEVEL) > 29);
    showMark(maps.announced && !maps.treasureWaits);
    if (!finished_) finished_ = addAbove(finishedEffect);
    finished_->setVisible(maps.treasureWaits);
}

// ---- The wandering merchant: he stops, says his next line and walks on. While his shop is open, he waits.

constexpr float silence = 15;

void Npc::wanderingMerchant() {
    const auto& flags = role<RoleDrawEvents>().walkShopFlags;
    setVisible(flags[0]);
    if (tip_) tip_->setVisible(flags[1]);
    const bool shopOpen = flags[2];
    // When walking_ equals shopOpen, he walks though the shop is open or stands though it is
    // closed, so he has to change. While he talks he is left alone; finishSay then sets him
    // walking, and the next frame stops him again if the shop is open.
    if (!talking_ && walking_ == shopOpen) setActionRun(!shopOpen);
}

void Npc::startTalking() {
    bubble_ = addBubble(*this, &Npc::finishSay);
    if (tip_) bubble_->setPosition(tip_->getPosition());
    scheduleOnce(&Npc::talk, silence);
}

// In the table's order. After his last line the table begins anew, whoever its first row belongs to.
static const NPCSayTableData* lineAfter(int last) {
    const auto& lines = NPCSayTableData::dataMap;
    const auto* next =
        firstWhere<NPCSayTableData>([=](const auto& row) { return row.id > last && row.speaker == "wumingshangren"; });
    // With his lines at 3 and 7 and somebody else's row at 1, the calls give 3, 7, 1, 3 and so on.
    // If he has no line at all, last is still -1 and the answer is null.
    return next || last < 0 || lines.empty() ? next : lines.begin()->second;
}

void Npc::talk(float) {
    talking_ = true;
    setActionRun(false);
    const NPCSayTableData* line = lineAfter(lastLineId_);
    // He already stands, and without a line no bubble would call finishSay, so he would stand for
    // good.
    if (!line || !bubble_) return finishSay();
    lastLineId_ = line->id;
    bubble_->setVisible(true);
    if (!bubble_->setData(line->text)) finishSay();
}

void Npc::finishSay() {
    talking_ = false;
    if (bubble_) bubble_->setVisible(false);
    setActionRun(true);
    // The silence counts from the end of a line, and talk leads back here, which closes the round.
    scheduleOnce(&Npc::talk, silence);
}

void Npc::setActionRun(bool run) {
    constexpr int standingEffect = 9030, standingTag = 10;
    walking_ = run;
    setActionSpeed(run ? running : standing);
    stage::Sprite* walker = picture();
    if (!walker) return;
    // The steps are an action on the picture itself, so they get their speed apart.
    if (auto* steps = dynamic_cast<stage::Speed*>(walker->getActionByTag(FightEffect::actionTag)))
        steps->setSpeed(run ? running : standing);
    if (!bubble_) return;    // only he has another picture for it
    // Found by its tag, and made on the first stop only. From then on either the walker or the
    // figure is shown, not both.
    Node* figure = getChildByTag(standingTag);
    if (!figure && !run) {
        figure = FightEffect::endless(standingEffect, walker->getPosition());
        figure->setAnchorPoint({0, 0});
        figure->setTag(standingTag);
        addChild(figure);
    }
    walker->setVisible(run);
    if (figure) figure->setVisible(!run);
}

// ---- Masters

bool Master::loadFromCD(const ObjectCD& cd) {
    if (!Spine::loadFromCD(cd)) return false;
    // Blends of 0.2 seconds, set before the first animation starts, so that he doesn't jump
    // between walking and standing.
    skeleton()->setMix("idle", "walk", 0.2f);
    skeleton()->setMix("walk", "idle", 0.2f);
    skeleton()->setMix("idle", "idle", 0.2f);
    skeleton()->setAnimation(0, "walk", true);
    TouchLayer::addTo(*this);
    bubble_ = addBubble(*this, &Master::finishSay);
    schedule(&Master::update);
    return true;
}

stage::Rect Master::getRect() const { return skeleton() ? skeleton()->boundingBox() : stage::Rect{}; }

void Master::update(float) {
    const stage::Rect body = getRect();
    // The box changes with the animation, so the bubble follows in each update. It is anchored at
    // its lower left: with the body's right edge at 100, its top at 200 and a bubble 160 wide, it
    // spans 20 to 180 and its foot is at 160.
    if (bubble_) bubble_->setPosition(body.right() - bubble_->getContentSize().width / 2, body.top() - 40);
}

void Master::setActionRun(bool run) {
    setActionSpeed(run ? running : standing);
    if (skeleton()) skeleton()->setAnimation(0, run ? "walk" : "idle", true);
}

// One of the sayings, but not the last one again unless it is the only one.
void Master::sayHi() {
    setActionRun(false);
    const int count = int(MasterSayTableData::dataMap.size());
    if (count < 1 || !bubble_) return finishSay();
    const bool another = lastIndex_ >= 0 && count > 1;
    // With 4 sayings and 1 said last, the draw is among 3: of 0, 1 and 2, those from 1 up move on
    // by one, which leaves 0, 2 and 3.
    int index = FunctionInterface::getRand(another ? count - 1 : count);
    if (another && index >= lastIndex_) ++index;
    lastIndex_ = index;
    // The table counts from 1. A gap in its numbers ends the speech at once.
    const MasterSayTableData* line = MasterSayTableData::getById(index + 1);
    if (!line) return finishSay();
    bubble_->setVisible(true);
    if (!bubble_->setData(line->text)) finishSay();
}

void Master::finishSay() {
    if (bubble_) bubble_->setVisible(false);
    setActionRun(true);
}

}    // namespace NS
