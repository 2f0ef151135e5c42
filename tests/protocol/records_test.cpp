// Every record of the protocol, found through the catalogue: a new one is tested as soon as it exists.
#include "protocol/Catalogue.h"
#include "tests/protocol/written.h"

#include <gtest/gtest.h>

#include <optional>
#include <random>
#include <set>

// The address sanitizer ends the program at an allocation beyond this: no count in a message may cause one.
extern "C" const char* __asan_default_options() { return "max_allocation_size_mb=64"; }

namespace {

using catalogue::Record;
using wire::Field;
using wire::Type;

std::mt19937 dice(7);

// Fills a record with small numbers, on which most conditions hang, and some large ones.
class RandomWalk : public wire::Walk {
public:
    explicit RandomWalk(std::set<const Type*>& elements) : Walk(wire::newest), elements_(elements) {}
    void start(const Field& record) { enter(record); }

private:
    void fields(const Field* f, size_t count) override {
        for (const Field* end = f + count; f != end; ++f) one(*f);
    }

    void one(const Field& f) {
        const Type& t = *f.type;
        const bool element = std::exchange(inContainer_, false);
        if (t.kind == Type::Record) {
            if (element) elements_.insert(&t);
            enter(f);
        } else if (t.kind == Type::Array) {
            t.walk(f.at, *this);
        } else if (t.kind == Type::Text) {
            static_cast<std::string*>(f.at)->assign(dice() % 4, char('a' + dice() % 26));
        } else if (t.kind == Type::Container) {
            const int size = ++depth_ > 3 ? 0 : int(dice() % 3);
            inContainer_ = true;
            t.fill(f.at, *this, size);
            inContainer_ = false;
            --depth_;
        } else if (t.kind == Type::Bool) {
            *static_cast<bool*>(f.at) = dice() % 2;
        } else if (t.kind == Type::Real) {
            if (t.width == 4) *static_cast<float*>(f.at) = float(dice() % 100) / 4;
            else *static_cast<double*>(f.at) = dice() % 100 / 4.0;
        } else {
            const uint64_t value = dice() % 4 ? dice() % 6 : uint64_t(dice()) << 32 | dice();
            std::memcpy(f.at, &value, size_t(t.width));
        }
        inContainer_ = element;
    }

    std::set<const Type*>& elements_;
    bool inContainer_ = false;
    int depth_ = 0;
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

}        // namespace

TEST(Records, ComeBackAsTheyWereSent) {
    std::set<const Type*> elements;
    std::map<const Type*, std::set<size_t>> sizes;
    for (const Record* r : catalogue::records()) {
        for (int round = 0; round < 60; ++round) {
            r->make([&](const Field& record) {
                RandomWalk(elements).start(record);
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
    std::set<const Type*> elements;
    for (const Record* r : catalogue::records()) {
        std::string bytes;
        r->make([&](const Field& record) {
            RandomWalk(elements).start(record);
            bytes = written(record);
        });
        for (size_t length = 0; length < bytes.size(); ++length) {
            ASSERT_FALSE(reread(*r, std::string_view(bytes).substr(0, length))) << r->name << " cut to " << length;
        }
        // Wherever a count stands, it says -1 or the most there is. Both may be fine for other fields.
        for (size_t at = 0; at + 4 <= bytes.size(); ++at) {
            for (const char* count : {"\xFF\xFF\xFF\xFF", "\xFF\xFF\xFF\x7F"}) reread(*r, std::string(bytes).replace(at, 4, count, 4));
        }
    }
}
