// Whatever the server sends, and in whatever order: the player's copy stays sound, and every question has an answer.
#include "tests/model/Model.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/TableLoader.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "protocol/Catalogue.h"
#include "protocol/rolesync.h"
#include "tests/protocol/RandomWalk.h"

namespace {

// Items and events that exist, mostly, and unique ids that meet each other; the rest is noise.
class Noise : public RandomWalk {
public:
    // Gives 0 to n - 1; n must not be 0, as it is the divisor.
    static int draw(size_t n) { return int(dice() % n); }

private:
    uint64_t number() override {
        static constexpr int odd[] = {-1, 255, 256, 65536};
        // One number in forty is an odd one, where -1 becomes a uint64_t with all bits set. Of the
        // others two thirds are below 9, so that they often meet, and one third below 3000.
        return uint64_t(int64_t(dice() % 40 == 0 ? odd[dice() % 4] : int(dice() % (dice() % 3 ? 9 : 3000))));
    }
    // The casts rest on the comparison of type descriptors before them. With only 60 unique ids,
    // things soon collide, replace each other or name an owner that is absent or of another kind.
    // One item in ten keeps the random itemId it was filled with, which may have no row.
    void filled(const wire::Field& record, bool) override {
        if (record.type == &wire::TypeOf<ROLE_ITEM_INFO>::type) {
            auto& info = *static_cast<ROLE_ITEM_INFO*>(record.at);
            info.uuid = dice() % 60;
            info.ownerUuid = dice() % 2 ? dice() % 60 : 0;
            if (dice() % 10) info.itemId = anyKey(ItemTableData::dataMap);
        }
        if (record.type == &wire::TypeOf<STRUCT_NS_ACTIVITY_REFRESH>::type)
            static_cast<STRUCT_NS_ACTIVITY_REFRESH*>(record.at)->activityId = anyKey(ActivityTableData::dataMap);
    }
    // The table must have rows, or the modulo divides by zero; Anything loads the real tables
    // before any noise is made.
    template<class T> static int anyKey(const RowMap<T>& rows) { return (rows.index.begin() + dice() % rows.size())->key; }
};

struct Anything : Model {
    Anything() {
        loadStaticData();
        TableCaches::empty();
    }
    // These values live outside the Role, and Model's destructor doesn't reset them: noise left
    // here would reach the next test of the same process.
    ~Anything() override {
        TimeOffSetManager::s_ServerClientTimeOffset = 0;
        AccountData::s_strRoleName->clear();
        AccountData::s_iSex = 0;
    }

    // Fills a record of the message's type with noise, writes it to bytes and hands these to
    // ModelRows, as Model::arrive does. Here a message that isn't stored is no failure, so the
    // result is only returned. message.read must not be null.
    bool receive(const catalogue::Message& message) {
        bool stored = false;
        catalogue::record(message.read)->make([&](const wire::Field& record) {
            Noise().start(record);
            csv::Buffer body(1024, csv::Buffer::Growing);
            wire::write(record, body);
            stored = ModelRows::call(
                {.id = int(message.id), .body = csv::Buffer::view({reinterpret_cast<char*>(body.base), size_t(body.pos)})});
        });
        return stored;
    }

    // The answers are ignored: what counts is that each call returns, whatever state the noise has
    // left. The second loop walks the bag's own map, so nothing called in it may remove a hero.
    void ask() {
        int a = 0, b = 0;
        player.updateChengzhangjihua();
        player.recaluateFightPoint();
        player.getPvpFightHeroInfo(true);
        player.getSortEquipVector();
        player.hasEnoughMaterialToMakeSuit();
        player.getBubbleStateByHeroUUID(a);
        for (auto [id, row] : AchievementTableData::dataMap) player.getAchievementProgress(id, a, b);
        for (const auto& [uuid, hero] : player.bag.heroes) {
            player.isHeroCardRedPoint(uuid);
            player.chooseHero(Noise::draw(60), uuid, 1);
            RoleAssist::getHeroRebornReturnAllItems(hero, true);
        }
    }
};

}    // namespace

TEST_F(Anything, MayComeAtAnyTime) {
    std::vector<const catalogue::Message*> pushes;
    for (const catalogue::Message* message : catalogue::messages())
        if (message->read) pushes.push_back(message);
    // An id listed twice is drawn twice as often. Two messages in three come from this list, the
    // third from all pushes.
    const uint32_t bag[] = {5000001, 5000585, 5000002, 5000197, 5000197, 5000004, 5000004, 5000003};
    int stored = 0;
    for (int round = 0; round < 40; ++round) {
        for (int i = 0; i < 60; ++i)
            stored += receive(Noise::draw(3) ? *catalogue::message(bag[Noise::draw(std::size(bag))])
                                             : *pushes[Noise::draw(pushes.size())]);
        ask();
        // The bag keeps a thing by unique id and by item id; both must agree, with no thing listed
        // twice or left behind under an old item id.
        for (const Item* item : player.bag.getAllItems()) {
            EXPECT_EQ(player.bag.getByUUID(item->info.uuid), item);
            EXPECT_EQ(std::ranges::count(player.bag.itemsOf(item->info.itemId), item), 1);
        }
        device.second += Noise::draw(50000);
        device.lines.clear();
        // After every tenth round the messages meet an emptied player, through the same reference.
        if (round % 10 == 9) Role::delSelf();
    }
    // Of 2400 messages about 1600 are from the bag list; the bound shows that the noise was really
    // stored and not just turned away.
    EXPECT_GT(stored, 1000);
}
