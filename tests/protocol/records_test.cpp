// Every record of the protocol, found through the catalogue: a new one is tested as soon as it exists.
#include "protocol/Catalogue.h"
#include "tests/protocol/RandomWalk.h"
#include "tests/protocol/written.h"

#include <gtest/gtest.h>

#include <optional>
#include <set>

// The address sanitizer ends the program at an allocation beyond this: no count in a message may cause one.
extern "C" const char* __asan_default_options() { return "max_allocation_size_mb=64"; }

namespace {

using catalogue::Record;
using wire::Field;
using wire::Type;

// Notes which records stand in lists.
class ListWalk : public RandomWalk {
public:
    explicit ListWalk(std::set<const Type*>& elements) : elements_(elements) {}

private:
    void filled(const Field& record, bool inList) override {
        if (inList) elements_.insert(record.type);
    }

    std::set<const Type*>& elements_;
};

// What comes back is written again. From a copy without a spare byte, so that the sanitizer sees a read beyond the end.
std::optional<std::string> reread(const Record& r, std::string_view bytes) {
    const std::unique_ptr<char[]> exact(new char[bytes.size()]);
    std::copy(bytes.begin(), bytes.end(), exact.get());
    std::optional<std::string> again;
    r.make([&](const Field& fresh) {
        csv::Buffer body = csv::Buffer::view({exact.get(), bytes.size()});
        if (wire::read(fresh, body, wire::newest)) again = written(fresh);
    });
    return again;
}

}    // namespace

TEST(Records, ComeBackAsTheyWereSent) {
    std::set<const Type*> elements;
    std::map<const Type*, std::set<size_t>> sizes;
    for (const Record* r : catalogue::records()) {
        for (int round = 0; round < 60; ++round) {
            r->make([&](const Field& record) {
                ListWalk(elements).start(record);
                const std::string bytes = written(record);
                sizes[r->type].insert(bytes.size());
                EXPECT_EQ(reread(*r, bytes), bytes) << r->name << ' ' << wire::print(record);
            });
        }
        if (r->type->width) EXPECT_EQ(sizes[r->type], std::set{size_t(r->type->width)}) << r->name << " is not FIXED so";
    }
    for (const Type* t : elements) {
        if (t->width || sizes[t].size() != 1) continue;
        ADD_FAILURE() << catalogue::record(t)->name << " stands in lists: state FIXED(" << *sizes[t].begin() << ')';
    }
}

TEST(Records, RefuseWhatIsCutOrCountedWrong) {
    for (const Record* r : catalogue::records()) {
        std::string bytes;
        r->make([&](const Field& record) {
            RandomWalk().start(record);
            bytes = written(record);
        });
        const bool endsEarly =
            r->name == std::string_view("STRUCT_NS_ROLE_FIGHT_PVE_PUSH_PREVIEW_REWARD");    // some leave out its second map
        for (size_t length = 0; length < bytes.size() && !endsEarly; ++length) {
            ASSERT_FALSE(reread(*r, std::string_view(bytes).substr(0, length))) << r->name << " cut to " << length;
        }
        // Wherever a count stands, it says -1 or the most there is. Both may be fine for other fields.
        for (size_t at = 0; at + 4 <= bytes.size(); ++at) {
            for (const char* count : {"\xFF\xFF\xFF\xFF", "\xFF\xFF\xFF\x7F"})
                reread(*r, std::string(bytes).replace(at, 4, count, 4));
        }
    }
}
