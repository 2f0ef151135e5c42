// The screen on which a hero, a mount or a piece of equipment is fed with other things. What differs between them is a strategy:
//
//     if (auto* s = openStrengthScreen()) {
//         s->setStrategy(std::make_unique<HorseStrengthStrategy>(mount, *s));
//         s->setReturnState(StrengthReturn::MountList);
//     }
#pragma once

#include "Classes/GameMain/kit/Strengthen/MaterialCells.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "protocol/bag.h"

class IStrengthLayer;

// Where the back button leads, as far as the strategy knows the place.
enum class StrengthReturn { LineUp, MountList, HeroList, EquipmentList, Tavern, Replacing, Assistants, Guards, Nowhere };

class IStrengthStrategy {
public:
    IStrengthStrategy(int64_t uuid, IStrengthLayer& screen) : uuid_(uuid), screen_(screen) {}
    virtual ~IStrengthStrategy() = default;

    void updateUI(bool rebuild);    // with `rebuild` nothing is chosen any more, and the list is filled anew

    // How many it took. This one takes all or none, within the limit; heirs use Selection::addUseful. The screen draws after it.
    virtual int addUUID(int64_t uuid, int count, bool tip) { return selection.add(uuid, count) ? count : 0; }
    virtual void doHandler() = 0;    // sends the selection, by screen_.request
    virtual uint32_t replyId() const = 0;
    virtual void onMessage(const NetworkMsg&) = 0;    // that reply; the screen rebuilds after it
    virtual void returnHandler() = 0;

    Selection selection;

protected:
    virtual void draw(bool rebuild) = 0;

    const int64_t uuid_;        // of what grows
    ROLE_ITEM_INFO record_;     // that, as it was drawn last: a reply compares with it. Its item is 0 when it is gone
    IStrengthLayer& screen_;    // owns the strategy
};

class IStrengthLayer : public Screen<IStrengthLayer>, public MaterialTaker {
public:
    static void describe(Spec&);
    void embed(float height = 400);                          // only its panel, 600 wide on a dark ground: no page, no way back
    void setStrategy(std::unique_ptr<IStrengthStrategy>);    // and shows its target
    void setReturnState(StrengthReturn state) { returnState_ = state; }
    StrengthReturn returnState() const { return returnState_; }

    // ---- For strategies. Stars and figures are hidden until they show some.
    struct Figure {
        std::string name, now, preview;
    };
    void showTarget(const Item*);
    void showFigures(const std::vector<Figure>&);    // up to four
    void showPreview(bool on, bool blinking = false);
    void setStarCount(int level);
    void blinkStar(int fromLevel, int toLevel);    // those between them, and no others
    void showExp(int64_t gained, int64_t needed);
    void showFullBar();
    enum class Stop { None, Highest, NeedsStarItems, NeverRises };
    void showStop(Stop);    // in the place of the list
    void showItemInList(const std::vector<Stack>&, ItemOverlayType);
    void showItemInList(const std::vector<int64_t>& uuids) { CostNode->show(uuids); }

    const Selection& selection() const override;
    int addUUID(int64_t uuid, int count, bool tip) override;
    void removeUUID(int64_t uuid, int count) override;

private:
    void loaded() override;
    void feed();
    void doHandler();
    void addAll() { CostNode->addAll(); }
    void goBack();
    bool hasRow(uint32_t id) const override { return strategy_ && id == strategy_->replyId(); }
    bool onMessage(NetworkMsg&) override;

    std::unique_ptr<IStrengthStrategy> strategy_;
    StrengthReturn returnState_ = StrengthReturn::Nowhere;
    Gauge bar_;
    BIND(Node, NodePage, NodePanel, NodeOutlook, NodeStars, NodeBar, Tip_highest, Tip_starItems, Tip_none)
    BIND(Sprite, spTarget, expProgressSprite)
    BIND(Label, lblTarget, expNum)
    BIND(MaterialList, CostNode)
    BIND(MenuItem, qianghuaBtn, addAllBtn)
    BoundList<Sprite> star_{*this, "star%db", 1, 5}, arrow_{*this, "heropreiewarrow%d", 0, 3};
    BoundList<Node> figure_{*this, "figure%d", 0, 3};
    BoundList<Label> name_{*this, "attrName%d", 0, 3}, value_{*this, "heroAttrValue%d", 0, 3},
        preview_{*this, "heropreviewAttrValue%d", 0, 3};
};

IStrengthLayer* openStrengthScreen();    // as a page; null without its layout
