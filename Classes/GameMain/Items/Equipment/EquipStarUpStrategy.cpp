// Stars of equipment on the shared screen.
#include "Classes/GameMain/Items/Equipment/equipment.h"
#include "Classes/GameMain/Items/Equipment/stars.h"
#include "Classes/GameMain/kit/Strengthen/IStrengthLayer.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"

namespace {

// Fills the shared strengthening screen for one piece. It goes by uuid and looks the piece up at
// each step, so a piece that is gone shows up as null. The materials gather in the selection, draw
// shows what they would bring, doHandler sends them, and onMessage tells of the result.
class EquipStarUpStrategy : public IStrengthStrategy {
public:
    using IStrengthStrategy::IStrengthStrategy;

private:
    const Equip* target() const { return Role::self()->getEquipByUUID(uuid_); }
    void draw(bool rebuild) override;
    int addUUID(int64_t uuid, int count, bool tip) override { return addStarMaterial(target(), selection, {uuid, count}, tip); }
    void doHandler() override;
    void returnHandler() override;
    // Names the very message that onMessage reads, so the two have to change together.
    uint32_t replyId() const override { return STRUCT_NS_ROLE_ITEM_UP_STAR::message_id_; }
    void onMessage(const NetworkMsg&) override;
};

// Of what the piece has without any star.
std::string inPercent(const Equip& equip, int64_t value) {
    // Works on a copy, so the piece keeps its stars. If the starless value is 200, a value of 250
    // reads 125%; fractions are cut off. A starless value of 0 or less gives 100% instead of a
    // division by zero.
    ROLE_ITEM_INFO starless = equip.info;
    starless.starExp = 0;
    const int plain = mainValueAs(equip, starless);
    return format("%d%%", plain > 0 ? value * 100 / plain : 100);
}

}    // namespace

void GameMainScene::enterEquipStarUpLayer(int64_t equip) {
    if (!serverAllows(Module::EquipStars)) return;
    // Read before the other screen opens, while the state still names the page the player came
    // from.
    const StrengthReturn back = m_nLayerState == Page::Bag ? StrengthReturn::EquipmentList : StrengthReturn::LineUp;
    if (auto* s = openStrengthScreen()) {
        s->setStrategy(std::make_unique<EquipStarUpStrategy>(equip, *s));
        s->setReturnState(back);
    }
}

void EquipStarUpStrategy::draw(bool rebuild) {
    const Equip* equip = target();
    if (!equip || !equip->row) return;
    const StarOutlook outlook = outlookOf(*equip, selection);
    screen_.showFigures(
        {{mainValueName(equip->row->attribute), inPercent(*equip, mainValueOf(*equip)), inPercent(*equip, outlook.valueAfter)}});
    screen_.showPreview(true);
    screen_.setStarCount(outlook.starsAfter);
    screen_.blinkStar(outlook.stars, outlook.starsAfter);
    if (outlook.full) screen_.showFullBar();
    else screen_.showExp(outlook.gained, outlook.range);
    // Without rebuild the list of materials stays as it is and only figures, stars and bar follow
    // the selection.
    if (rebuild) screen_.showItemInList(starMaterialsFor(*equip), OverlayFor::Equipment);
}

void EquipStarUpStrategy::doHandler() {
    if (selection.empty()) toast("EQUIP_STARUP_NO_MATERIAL");
    else screen_.request(STRUCT_NC_ROLE_ITEM_UP_STAR{uuid_, selection.counts()}, {.wait = true, .once = true});
}

void EquipStarUpStrategy::returnHandler() {
    constexpr int equipmentTab = 1;
    // 0 stands both for a piece that is gone and for one without a wearer. Neither finds a hero,
    // so the way back then leads to the line-up's default instead of a certain hero.
    const int64_t wearer = target() ? target()->info.ownerUuid : 0;
    if (screen_.returnState() == StrengthReturn::EquipmentList) mainScene().selectBag(equipmentTab, true);
    else if (Role::self()->getHeroByUUID(wearer)) mainScene().enterFightHeroInfo(wearer, 0);
    else mainScene().enterFightHeroInfo(0);
}

void EquipStarUpStrategy::onMessage(const NetworkMsg& msg) {
    // The stars passed along are counted from the starExp in record_, not from the piece's present
    // one; a missing piece counts as 0.
    if (STRUCT_NS_ROLE_ITEM_UP_STAR r; msg.read(r))
        tellOfStars(r.result, target(), target() ? starsAt(*target(), record_.starExp) : 0);
}
