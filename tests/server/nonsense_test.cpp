// Every request that our server answers, filled with what no game would send. A new answer joins by being there.
#include "base/Files.h"
#include "protocol/login.h"
#include "server/Store.h"
#include "tests/OnServer.h"

namespace server {
namespace {

// Gives each number of a record what a function chooses for its type, and each list two entries.
class Filler : public wire::Walk {
public:
    using Choose = std::function<int64_t(const wire::Type&)>;
    // Whoever makes a Filler gives it the choice of numbers; the walk itself decides only where
    // they go.
    explicit Filler(Choose choose) : Walk(wire::newest), choose_(std::move(choose)) {}

    int numbers = 0;    // that it has filled

private:
    // Containers get their two entries through this same walker, and records inside a record are
    // walked likewise, so numbers at any depth are filled and counted. The text has format
    // directives, a control character and a byte that no UTF-8 contains.
    void fields(const wire::Field* all, size_t count) override {
        for (const auto& [at, type] : std::span(all, count)) {
            if (type->kind == wire::Type::Container) type->fill(at, *this, 2);
            else if (type->walk) type->walk(at, *this);
            else if (type->kind == wire::Type::Text) *static_cast<std::string*>(at) = "%s%n\x01\xff";
            else if (type->kind == wire::Type::Signed || type->kind == wire::Type::Unsigned) {
                const int64_t number = choose_(*type);
                // Copies only as many low bytes as the field is wide: -1 stays -1 at every width,
                // while INT32_MIN becomes 0 in a field of two bytes.
                std::memcpy(at, &number, size_t(type->width));
                ++numbers;
            }
        }
    }
    Choose choose_;
};

struct Nonsense : OnServer {
    // Those of the login would end the line's play.
    std::vector<const catalogue::Message*> requests() {
        // Starts from all messages and drops those that have no answer, those answered without a
        // player, and the end of the login. So a new answer is tested without a change here.
        std::vector<const catalogue::Message*> found = catalogue::messages();
        std::erase_if(found, [](const catalogue::Message* m) {
            const AnswerRow* row = Answers::find(m->sent);
            return !row || !row->needsPlayer || m->id == STRUCT_NC_ROLE_LOGIN_READY::message_id_;
        });
        return found;
    }

    // What was sent, as text; empty for a request without numbers, which can't be wrong.
    std::string send(BareLine& from, const catalogue::Message& message, const Filler::Choose& choose) {
        std::string sent;
        // The text is printed before sending, so that a failure can name the very request. A
        // request without numbers is neither sent nor printed.
        catalogue::record(message.sent)->make([&](const wire::Field& request) {
            Filler filler(choose);
            filler(request);
            if (filler.numbers == 0) return;
            sent = std::string(message.name) + ' ' + wire::print(request);
            from.sendField(message.id, request);
        });
        return sent;
    }

    // Prints values and things anew only when the player's revision has moved; the first call
    // prints in any case, as nothing is remembered yet. It doesn't look at whose print it holds,
    // so one test should ask for one player only.
    std::string goodsOf(BareLine& whose) {
        whose.happen([&](const Player& p, Answer&) {
            if (std::exchange(printed, p.revision()) != p.revision()) goods = wire::print(p.values()) + wire::print(p.items());
        });
        return goods;
    }

    std::optional<uint64_t> printed;    // printing is slow
    std::string goods;
};

TEST_F(Nonsense, OfNegativeCountsAndUnknownIdsChangesNoValueAndNoThing) {
    // All are -1; then -2 in narrow fields and an unknown id in those of four bytes or more; then
    // the greatest and the least signed number of each width. For four bytes the shift is by 32,
    // which gives 2147483647 and -2147483648.
    const Filler::Choose kinds[] = {
        [](const wire::Type&) { return -1; },
        [](const wire::Type& type) { return type.width < 4 ? -2 : 987654; },
        [](const wire::Type& type) { return INT64_MAX >> (64 - 8 * type.width); },
        [](const wire::Type& type) { return INT64_MIN >> (64 - 8 * type.width); },
    };
    BareLine& veteran = line("veteran");
    std::string before = goodsOf(veteran);
    for (const catalogue::Message* request : requests())
        for (const Filler::Choose& kind : kinds) {
            // The order counts: the request goes out first, and only then are the goods looked at.
            const std::string sent = send(veteran, *request, kind), after = goodsOf(veteran);
            // The new state becomes the next one's "before", so one request that changes something
            // is blamed once and not again for all that follow.
            EXPECT_TRUE(std::exchange(before, after) == after) << sent;
            EXPECT_EQ(server().faults(), std::vector<std::string>()) << sent;
        }
}

// So that it gets past the first check of an answer. Zone 5000 has no rivals.
TEST_F(Nonsense, MixedWithWhatHeOwnsBreaksNothingAndLeavesNoDebt) {
    for (const int32_t zone : {1, 5000}) {
        BareLine& veteran = server().bareLine("veteran", zone);
        // Beside his own things there are a uuid of zero, one of -1, his own role id and that of a
        // rival, since a request may want any of these in the same kind of field.
        std::vector<int64_t> uuids{0, -1}, itemIds{veteran.roleId(), 101001};
        veteran.happen([&](const Player& p, Answer&) {
            for (const auto& [uuid, thing] : p.items()) uuids.push_back(uuid), itemIds.push_back(thing.itemId);
        });
        // A fixed seed gives the same choices for the same course of play, so a failure can be
        // repeated.
        Dice dice(uint64_t{14});
        const auto choose = [&](const wire::Type& type) -> int64_t {
            static constexpr int64_t counts[] = {0, 1, 1, 1, 2, 3, 5, -1, -5, INT32_MAX, INT32_MIN};
            // Numbers of eight bytes are taken for uuids. Of the others a quarter are ids and the
            // rest counts, with 1 listed three times as it gets furthest.
            return type.width == 8 ? dice.oneOf(uuids) : dice.percent(25) ? dice.oneOf(itemIds) : dice.oneOf(counts);
        };
        for (const catalogue::Message* request : requests())
            for (int round = 0; round < 5; ++round) {
                const std::string sent = send(veteran, *request, choose);
                ASSERT_EQ(server().faults(), std::vector<std::string>()) << sent;
                veteran.happen([&](const Player& p, Answer&) {
                    // Only the registration may stand at -1; any other value below zero would be a
                    // debt.
                    for (const auto& [kind, value] : p.values())
                        EXPECT_GE(value, kind == RV_REGISTRATION ? -1 : 0) << "value " << kind << " after " << sent;
                    // A thing that is used up must leave the bag, not stay there with a count of
                    // zero.
                    for (const auto& [uuid, thing] : p.items()) EXPECT_GT(thing.count, 0) << thing.itemId << " after " << sent;
                });
            }
    }
}

// Somebody edits the stored world, and many a rival whom it names is nobody.
TEST_F(Nonsense, InStoredRoleIdsUndoesAnswersAtMost) {
    Dice dice(uint64_t{15});
    // Nearly a third of the numbers look like role ids from 101000 on, so that many answers store
    // a rival. The small ones serve as places, kinds and counts.
    const auto choose = [&](const wire::Type&) { return dice.percent(30) ? 101000 + dice.below(350) : dice.below(4); };
    const auto play = [&] {
        for (const catalogue::Message* request : requests()) send(line("veteran"), *request, choose);
        order("skip 1w");
    };
    play();
    server().faults();
    // The server has to be gone before its file is edited, and comes back only after the write, to
    // read the edited rows.
    running.reset();
    {
        Store file(files::writablePath() + store + ".db");
        Store::Rows all = file.readAll();
        for (auto& [keeper, rows] : all)
            for (auto& [name, text] : rows)
                for (size_t at = 0; (at = text.find(" 101", at)) != std::string::npos; ++at)
                    if (std::strspn(text.c_str() + at + 1, "0123456789") == 6) text[at + 4] = '9';
        ASSERT_TRUE(file.write(all));
    }
    restart();
    play();
    // An answer that meets such an id may fail, but then it has to be undone as a whole; any other
    // fault fails the test.
    for (const std::string& fault : server().faults()) EXPECT_NE(fault.find(" undone: "), std::string::npos) << fault;
}

}    // namespace
}    // namespace server
