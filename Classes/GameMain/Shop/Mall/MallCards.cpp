// The mall's cards for a week, a month and for life: bought with money, they pay ingots once a day.
#include "Classes/GameMain/Shop/Mall/MallPane.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/TaskRules.h"
#include "protocol/gift.h"

namespace {

// Fills the three cards from the mall's table and lets the player buy each for money and claim its
// daily pay. One index ties it together: it picks the name in describe(), the nodes and the entry
// of mall::cards, so all three must keep the same order. open() writes the texts, pictures and
// prices, then refresh() sets what changes with time. claim() sends a request, and claimed() takes
// the answer and redraws.
struct CardNodes {
    Bound<Sprite> picture;
    Bound<Label> itemText, rowText, price, days;
    Bound<Node> buying, running;
    Bound<MenuItem> claim;
};

}    // namespace

// The node names are made by joining adjacent string literals, so the argument must be a literal:
// "week" gives "lblItemDes_week". The braces follow the order of the fields in CardNodes; moving a
// field there means moving its entry here.
#define CARD_NODES(name)                                                                                                        \
    {                                                                                                                           \
        {*this, name}, {*this, "lblItemDes_" name}, {*this, "lblDes_" name}, {*this, "price_" name}, {*this, "lblCount_" name}, \
            {*this, "NodeBuy_" name}, {*this, "NodeGift_" name}, {                                                              \
            *this, "getbtn_" name                                                                                               \
        }                                                                                                                       \
    }

class MallCards : public Screen<MallCards, MallPane> {
public:
    static void describe(Spec& s) {
        int card = 0;
        for (const char* name : {"week", "month", "whole"}) {
            s.click(format("buybtn_%sClick", name).c_str(), &Self::buy, {}, card);
            // The index grows only after the second button, so both buttons of a card carry the
            // same one: 0, 1, then 2.
            s.click(format("getbtn_%sClick", name).c_str(), &Self::claim, {}, card++);
        }
        s.reply(&Self::claimed).hear(activityRecordChanged, &Self::refresh).hear(tasksChanged, &Self::refresh);
    }
    void open() override;

private:
    void refresh();
    void buy(int card) { doBuy(mall::cards[card].kind); }
    void claim(int card);
    bool claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE&);

    CardNodes nodes_[std::size(mall::cards)]{CARD_NODES("week"), CARD_NODES("month"), CARD_NODES("whole")};
};
SCREEN(MallCards)

void MallCards::open() {
    const std::vector<const MallTableData*> rows = mall::rowsOf(mall::Cards);
    // Stops at the shorter of the two lists, so missing rows leave the later cards with the texts
    // of the layout.
    for (size_t i = 0; i < std::min(rows.size(), std::size(nodes_)); ++i) {
        if (const ItemTableData* item = ItemTableData::getById(rows[i]->itemId)) {
            nodes_[i].picture->initWithFile(item->icon);
            nodes_[i].itemText->setString(item->description);
        }
        nodes_[i].rowText->setString(rows[i]->description);
        // front() on an empty list is undefined, hence the test.
        if (!rows[i]->prices.empty()) nodes_[i].price->setString("%d", rows[i]->prices.front());
    }
    refresh();
}

void MallCards::refresh() {
    for (size_t i = 0; i < std::size(nodes_); ++i) {
        const mall::Card& card = mall::cards[i];
        const int days = mall::daysLeft(card.kind);
        // Buying and running exclude each other: 0 days left shows the first, 1 or more the
        // second.
        nodes_[i].buying->setVisible(days < 1);
        nodes_[i].running->setVisible(days > 0);
        nodes_[i].days->setString(card.kind == mall::lifetimeCard.kind ? textOf("CARD_DAILY_GET_ALL") : std::to_string(days));
        nodes_[i].claim->setEnabled(!mall::isPaidToday(card));
    }
}

void MallCards::claim(int card) {
    // Asked again at the click, because the button shows only the state of the last refresh().
    if (!mall::isPaidToday(mall::cards[card])) mainScene().NCTakeAchievement(mall::taskOf(mall::cards[card]));
}

bool MallCards::claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE& r) {
    // Each card is turned into its task id for the comparison. An answer about another achievement
    // returns false before anything is touched.
    if (std::ranges::count(mall::cards, r.achievementId, mall::taskOf) == 0) return false;
    if (r.success) mainScene().enterGiftBagPrompt(rewardsOfTask(r.achievementId));
    // Runs after a refusal too, so the button follows the current record either way.
    refresh();
    refreshAllDots();
    return true;
}
