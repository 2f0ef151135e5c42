/*
 * Two ways to feed a mount for levels on the shared strength screen. Both send the selection with
 * doHandler, and onMessage reads the answer and passes a success to showFed. The plain way draws
 * the mount as it is; the other draws it as it would be after the meal, limits what can be added
 * and shows a pop-up for a new level.
 */
#include "Classes/GameMain/Items/Mount/strategies.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/mounts.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "protocol/mount.h"

static int levelOf(const Flag& mount) { return RoleAssist::getFlagStaticLevel(mount.info.itemId); }

static void showExpOf(const Flag& mount, IStrengthLayer& screen) {
    // A need of 0 means that no level follows, so the bar is drawn full and not as a fraction of
    // nothing.
    if (const int need = RoleAssist::getFlagLevelUpNeedExp(levelOf(mount))) screen.showExp(mount.info.exp, need);
    else screen.showFullBar();
}

// ================================================================ The plain way

void ItemStrengthStrategy::draw(bool rebuild) {
    screen_.showPreview(mount());
    if (!mount()) return;
    showExpOf(*mount(), screen_);
    // Without rebuild only the figures are renewed, and the list stays as it stands.
    if (!rebuild) return;
    std::vector<int64_t> fodder;
    for (const auto& [uuid, other] : Role::self()->getAllFlag())
        if (isFodderForLevel(*mount(), other->info)) fodder.push_back(uuid);
    screen_.showItemInList(fodder);
}

void ItemStrengthStrategy::doHandler() {
    if (selection.empty()) toast("HORSE_STARUP_NO_MATERIAL");
    else
        screen_.request(STRUCT_NCS_ROLE_FLAG_COM_REQUEST{uuid_, selection.counts()},
                        {.wait = true, .once = true, .log = "SendData NCS_ROLE_FLAG_COM Error!"});
}

void ItemStrengthStrategy::returnHandler() { leaveMount(uuid_, screen_.returnState() == StrengthReturn::LineUp); }

uint32_t ItemStrengthStrategy::replyId() const { return STRUCT_NCS_ROLE_FLAG_COM_RESPONSE::message_id_; }

void ItemStrengthStrategy::onMessage(const NetworkMsg& msg) {
    STRUCT_NCS_ROLE_FLAG_COM_RESPONSE r;
    if (!msg.read(r)) return;
    // Success for another mount than the one on screen is passed over silently.
    if (!r.success) toast("OPERATION_FAILED");
    else if (mount() && r.mountUuid == uuid_) showFed(*mount());
}

void ItemStrengthStrategy::showFed(const Flag&) { toast("HORSE_STRENGTH_SUCCESS"); }

// ================================================================ With a preview

void GameMainScene::enterHorseStrengthLayer(int64_t mount) {
    if (auto* s = openStrengthScreen()) {
        s->setStrategy(std::make_unique<HorseStrengthStrategy>(mount, *s));
        // A default: a caller that wants another way back sets it after this call, as
        // HorseInfoLayer does.
        s->setReturnState(StrengthReturn::MountList);
    }
}

void HorseStrengthStrategy::draw(bool rebuild) {
    if (!mount()) {
        screen_.showPreview(false);
        return;
    }
    const Flag& now = *mount();
    // The meal is tried on a copy, which gives the level, the attribute and the bar afterwards.
    // With nothing chosen both columns are alike.
    Flag fed = now;
    fed.addExp(worthOf(selection).full);

    std::vector<IStrengthLayer::Figure> figures{
        {textOf("HORSE_LEVEL"), format("+%d", levelOf(now)), format("+%d", levelOf(fed))}};
    if (const FlagTip main = mainAttributeOf(now.row); !main.name.empty())
        figures.push_back({main.name, main.value, mainAttributeOf(fed.row).value});
    screen_.showFigures(figures);
    screen_.showPreview(true);

    showExpOf(fed, screen_);
    // The feed is picked for the mount as it is now, not for the fed copy, so choosing pieces
    // doesn't alter what is on offer.
    if (rebuild) screen_.showItemInList(feedFor(now, isFodderForLevel), OverlayFor::Mounts);
}

int HorseStrengthStrategy::addUUID(int64_t uuid, int count, bool tip) {
    const Item* material = Role::self()->bag.getByUUID(uuid);
    if (!mount() || !material) return 0;
    FeedWorth one;
    one.add(material->info, 1);
    // What the mount can still take after the pieces already chosen. If it needs 1000 and they
    // give 700, 300 are missing, and addUseful gets that along with the worth of one piece. A
    // piece worth nothing can't be measured so; it takes the base's way while something is
    // missing.
    const int64_t missing = int64_t(mount()->getMaxNeedExp()) - worthOf(selection).full;
    if (one.plain <= 0 && missing > 0) return IStrengthStrategy::addUUID(uuid, count, tip);    // worthless, but welcome
    return selection.addUseful({uuid, count}, missing, one.plain, tip ? "HORSE_LEVEL_MAX" : nullptr);
}

void HorseStrengthStrategy::showFed(const Flag& fed) {
    // The level is read from the item's id, so a gained level shows as a changed id. The same id
    // means only experience was gained, and the plain notice is enough.
    if (fed.info.itemId == record_.itemId) ItemStrengthStrategy::showFed(fed);
    else mainScene().enterHorseLvUp(record_, uuid_);
}
