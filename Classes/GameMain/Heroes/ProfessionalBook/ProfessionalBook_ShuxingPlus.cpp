// What the books of one profession come to.
#include "Classes/GameMain/Heroes/ProfessionalBook/books.h"
#include "Classes/GameMain/kit/Heroes/heroTypes.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/BookTables.h"

class ProfessionalBook_ShuxingPlus : public Screen<ProfessionalBook_ShuxingPlus, PopLayerInterface> {
public:
    void setData(int profession);

private:
    static constexpr int rows = 6;
    BIND(Label, Professional)
    BIND(Node, shuxing, wushuxing)
    BoundList<Label> name_{*this, "shuxing%d", 1, rows};
    BoundList<Label> value_{*this, "shu%d", 1, rows};
};
SCREEN(ProfessionalBook_ShuxingPlus)

void GameMainScene::openProInfoLayer(int profession) {
    if (auto* s = pop<ProfessionalBook_ShuxingPlus>(1)) {
        s->m_bPopAction = false;
        s->setData(profession);
        s->setVisible(true);
    }
}

// By attribute. Of two books that teach the same the one in the lower place counts.
static std::map<int, int> totalsOf(int profession) {
    constexpr int positions = 6;
    std::map<int, int> totals;
    for (int position = 1; position <= positions; ++position) {
        const Hole* hole = holeAt(profession, position);
        const DoubleDutch* book = hole && hole->open && hole->filled ? bookOf(hole->bookUuid) : nullptr;
        if (!book || !book->row) continue;
        const int level = levelInHole(*book, position, hole->level).level;
        totals.try_emplace(book->row->attribute, RoleAssist::getDoubleDutchSupplyAttr(book->info.itemId, level));
    }
    return totals;
}

void ProfessionalBook_ShuxingPlus::setData(int profession) {
    Professional->setString(heroTypeName(profession));
    const std::map<int, int> totals = totalsOf(profession);
    shuxing->setVisible(!totals.empty());
    wushuxing->setVisible(totals.empty());
    int row = 0;
    for (const auto& [kind, value] : totals) {
        name_[row]->setString(bookAttribute(kind));
        const bool isShare = kind >= 4 && kind <= 7;
        value_[row++]->setString(isShare ? textOf("SHUXINGINFO", double(value) / 10) : textOf("HEROSTORYADDNUM", value));
    }
    for (int i = 0; i < rows; ++i) {
        name_[i]->setVisible(i < row);
        value_[i]->setVisible(i < row);
    }
}
