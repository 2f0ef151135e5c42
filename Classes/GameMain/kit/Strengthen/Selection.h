// What the player has chosen to feed to something: how many pieces of which things of his bag.
#pragma once

#include <cstdint>
#include <map>
#include <vector>

class Item;

// One thing or stack that a list offers.
struct Stack {
    int64_t uuid = 0;
    int count = 0;
    bool operator==(const Stack&) const = default;
};
std::vector<Stack> stacksOf(int firstItemId, int lastItemId);    // all that he has, in the order of these ids

class Selection {
public:
    using Counts = std::map<int64_t, int32_t>;    // by unique id, as requests carry them; none is below 1

    const Counts& counts() const { return counts_; }
    bool empty() const { return counts_.empty(); }
    int countOf(int64_t uuid) const;
    bool hasRoomFor(int64_t uuid) const;                      // a request names at most 300 things
    int64_t sum(int64_t (*ofOnePiece)(const Item&)) const;    // what has left the bag counts nothing
    bool holdsPrecious() const;

    bool add(int64_t uuid, int count);       // false: these and the number of chosen things are more than the limit
    void remove(int64_t uuid, int count);    // at most all of them
    void clear() { counts_.clear(); }
    void limitTo(int64_t pieces) { limit_ = pieces; }    // until then to five
    void limitTo(const std::vector<Stack>&);             // to all their pieces

    // No more than fill what is missing, if each piece gives so much. It answers how many it took. When nothing is missing he
    // reads the text `full`, unless that is null.
    int addUseful(Stack wanted, int64_t missing, int64_t each, const char* full);

private:
    Counts counts_;
    int64_t limit_ = 5;
};

// A screen that is fed by the material cells in it (MaterialCells.h).
class MaterialTaker {
public:
    virtual const Selection& selection() const = 0;
    virtual int addUUID(int64_t uuid, int count, bool tip) = 0;    // how many it took; with `tip` it says why none
    virtual void removeUUID(int64_t uuid, int count) = 0;

protected:
    ~MaterialTaker() = default;
};
