/*
 * Shows free heroes as a grid of cards and hands the tapped one to the running battle. The caller
 * sets the list first, which builds the cards and fixes the size, then the slot, and then calls
 * adjustPos, which needs that size. Each card carries its FreeHero, so a tap leads straight from
 * the card to placeHero. The cards belong to items_ and are children of the picker as well.
 */
#include "Classes/Fight/HeroPicker.h"

#include "Classes/Fight/PveFightScene.h"
#include "Classes/GameMain/widgets/FontsManager.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Labels.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "stage/Director.h"

// One hero's card. The picker has its taps.
class HeroPickerItem : public Screen<HeroPickerItem, stage::Layer> {
public:
    static void describe(Spec& s) { s.file("PveHeroInfoCCB"); }

    void setHeroInfo(const FreeHero& free, const HeroTableData& row) {
        hero = free;
        PveHeroName->setString(row.name);
        PveHeroName->setColor(getItemColorByItemId(row.id));
        Sprite* icon = Sprite::create();
        initItemIconWithID(*icon, row.id);
        HeroImg->setNormalImage(icon);
    }

    FreeHero hero;

private:
    void loaded() override {
        HeroPro->setVisible(false);
        // The image is a menu item, and its menu would otherwise take the taps meant for the
        // picker.
        if (auto* menu = dynamic_cast<stage::Menu*>(HeroImg->getParent())) menu->setTouchEnabled(false);
    }

    BIND(MenuItemImage, HeroImg)
    BIND(Sprite, HeroPro)
    BIND(Label, PveHeroName)
};
SCREEN(HeroPickerItem, "PveHeroInfoCCB")

bool HeroPicker::init() {
    if (!NodeNameLayer::init()) return false;
    insertClassName(this, "HeroPicker");
    titleGround_ = Sprite::create("UI/IMG_pve_paizhuwujiang_dikuan.png");
    addChild(titleGround_.get());
    title_ = LabelOutline::create("", {.font = FontsManager::DEAFAULT_FONT, .size = 20});
    addChild(title_.get());
    setTouchPriority(-512);
    setTouchEnabled(true);
    return true;
}

static std::string titleOf(const HeroTableData& hero) {
    constexpr const char* keys[] = {"PVE_NEW_TOWER_HERO_PICKER_GONG", "PVE_NEW_TOWER_HERO_PICKER_FA",
                                    "PVE_NEW_TOWER_HERO_PICKER_JUN", "PVE_NEW_TOWER_HERO_PICKER_PAO"};
    // The cast turns a negative class into a huge number, so one comparison catches both ends and
    // gives an empty title.
    return size_t(hero.battleClass) < std::size(keys) ? textOf(keys[hero.battleClass]) : "";
}

void HeroPicker::setHeroList(std::vector<FreeHero> heroes) {
    // items_ is emptied before the old cards are detached, so a second call starts from nothing.
    for (const Ref<HeroPickerItem>& item : std::exchange(items_, {})) item->removeFromParent();
    // Heroes of equal strength keep the order in which they came.
    std::ranges::stable_sort(heroes, std::greater(), &FreeHero::fightPoint);
    for (const FreeHero& hero : heroes) {
        const HeroTableData* row = HeroTableData::getById(hero.heroId);
        if (!row) continue;
        // The first card decides the title, so the list should hold a single class.
        if (items_.empty()) title_->setString(titleOf(*row));
        items_.emplace_back(HeroPickerItem::createInstance())->setHeroInfo(hero, *row);
    }
    if (items_.empty()) return setContentSize({});

    constexpr int perRow = 4;
    constexpr float gap = 5, margin = 10;
    const Size card = items_.front()->getContentSize();
    // Rows are rounded up: 6 cards make 4 columns and (6 + 3) / 4 = 2 rows. With cards of 100 by
    // 120 the size is 4 * 105 - 5 + 20 = 435 by 2 * 125 - 5 = 245.
    const int count = int(items_.size()), columns = std::min(count, perRow), rows = (count + perRow - 1) / perRow;
    const Size size{float(columns) * (card.width + gap) - gap + 2 * margin, float(rows) * (card.height + gap) - gap};
    setContentSize(size);
    for (int i = 0; i < count; ++i) {
        const int column = i % perRow, row = i / perRow;
        // Rows fill from the top, while y grows upwards. In the example above the sixth card,
        // column 1 and row 1, lands at x = 115 and y = 245 - 125 - 120 = 0.
        items_[size_t(i)]->setPosition(float(column) * (card.width + gap) + margin,
                                       size.height - float(row) * (card.height + gap) - card.height);
        addChild(items_[size_t(i)].get());
    }
}

// Below the slot where there is room, and never over the edge of the screen.
void HeroPicker::adjustPos(Point slotPoint) {
    constexpr float slotHeight = 110;
    const Size size = getContentSize();
    const float foot = slotPoint.y - 45, right = stage::director().getWinSize().width - size.width;
    // The floor of 0 is applied last, so a picker wider than the screen begins at the left edge.
    // With a height of 245, a slot at y = 400 has its foot at 355 and the picker goes below, at
    // 110. A slot at 200 has its foot at 155, too low, so the picker goes above, at 265.
    setPosition(std::max(std::min(slotPoint.x - size.width / 2, right), 0.f),
                foot >= size.height ? foot - size.height : foot + slotHeight);
    title_->setPosition(size.width / 2, size.height + slotHeight);
    if (titleGround_) titleGround_->setPosition(size.width / 2 - 4, size.height + 100);
}

void HeroPicker::ccTouchEnded(stage::Touch& touch) {
    // Holds the picker until the end of the method, since removal from the parent may drop the
    // last other reference.
    const Ref<Node> self(this);
    const auto tapped =
        std::ranges::find_if(items_, [&](const auto& item) { return item->isVisible() && item->isUnder(touch.location); });
    PveFightScene* battle = PveFightScene::running();
    // The sound is played if the battle accepts the hero; a refusal closes the picker silently.
    if (battle && tapped != items_.end() && battle->placeHero((*tapped)->hero, slot)) Sound::playSound("Sound/jianzhao.ogg");
    removeFromParent();
}
