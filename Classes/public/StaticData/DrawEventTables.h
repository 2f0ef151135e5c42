// Draws and small games of events.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

using BuguaItemType = Numbers<4>;
using GongPinConfig = Numbers<4>;
using CaiShenRate = Numbers<3>;
using CaiShenKaiFuRate = Numbers<3>;
using CaiShenCostLimitRate = Numbers<3>;

struct ChaoGongXingConfig {
    int unused1{}, low{}, high{};
    void columns(csv::Columns&);
};

// Offerings to the god of wealth, by their number on a day.
struct CaiShenLaiLeTableData : Row<CaiShenLaiLeTableData> {
    int id{}, price{}, lowerReturn{};
    std::vector<CaiShenRate> unused4;
    int vipLevel{}, highestReturn{};
    void columns(csv::Columns&);
};

// The same after a server's opening.
struct CaiShenLaiLeKaiFuTableData : Row<CaiShenLaiLeKaiFuTableData> {
    int id{}, price{}, lowerReturn{};
    std::vector<CaiShenKaiFuRate> unused4;
    int vipLevel{}, highestReturn{};
    void columns(csv::Columns&);
};

// The same for those who spent enough.
struct CaiShenLaiLeCostLimitTableData : Row<CaiShenLaiLeCostLimitTableData> {
    int id{}, price{}, lowerReturn{};
    std::vector<CaiShenCostLimitRate> unused4;
    int vipLevel{}, recharge{}, highestReturn{};
    void columns(csv::Columns&);
};

// The cards of a collection.
struct CardBagTableData : Row<CardBagTableData> {
    int id{};
    std::vector<int> unused2;
    std::vector<int> costs;    // in points, of the first to the fourth
    void columns(csv::Columns&);
};

// Tasks that give points for cards.
struct CollectCardTableData : Row<CollectCardTableData> {
    int type{};    // what its progress counts, as in AchievementTableData
    int points{}, target{};
    std::string description;
    int destination{};    // where its button leads, 0 for none
    void columns(csv::Columns&);
};

// Heroes to ask the oracle for.
struct BuGuaCardTableData : Row<BuGuaCardTableData> {
    int id{}, hero{};
    std::array<std::vector<BuguaItemType>, 4> tiers;    // for our server: item, count, weight (0: always dealt)
    std::string note;
    void columns(csv::Columns&);
};

// Talismans for money spent.
struct BuGuaFuTableData : Row<BuGuaFuTableData> {
    int id{};
    std::string unused2;
    int recharge{}, count{};
    void columns(csv::Columns&);
};

// Opponents in the finger game.
struct CaiQuanXiaoHaoTableData : Row<CaiQuanXiaoHaoTableData> {
    int id{}, hero{}, unused3{}, sureWinPrice{}, winDrop{}, loseDrop{}, buyPrice{};
    void columns(csv::Columns&);
};

// Boxes of the finger game.
struct CaiQuanBoxTableData : Row<CaiQuanBoxTableData> {
    int wins{}, drop{};
    void columns(csv::Columns&);
};

// What opponents of the finger game say.
struct CaiQuanTalkTableData : Row<CaiQuanTalkTableData> {
    int id{};
    std::string unused2, unused3, unused4, unused5;
    std::array<std::string, 4> sounds;
    void columns(csv::Columns&);
};

// The tribute, by the campaign that the player has reached.
struct ChaoGongTableData : Row<ChaoGongTableData> {
    int id{};
    std::string unused2;
    int firstCampaign{}, lastCampaign{};
    std::vector<GongPinConfig> unused5;
    std::vector<ChaoGongXingConfig> stars;
    void columns(csv::Columns&);
};

// Questions of the quiz, by their place in the file.
struct AnswerQuestionTableData : Row<AnswerQuestionTableData> {
    int rightAnswer{};                   // 1 to 4
    std::array<std::string, 5> texts;    // the question, then its answers
    void columns(csv::Columns&);
};
