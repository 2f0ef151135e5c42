/*
 * Turns records into bytes and back, led by the Field and Type descriptions. enter() starts a
 * record, and fields() handles its members in turn, calling enter() again for nested records. Each
 * walk keeps the position in pos_ and hands it to the buffer at the end. A reader that runs out of
 * bytes clears ok_ and stops; a writer that gets no room marks the buffer as overflowed.
 */
#include "base/Walk.h"

#include <climits>
#include <utility>

namespace wire {

void Walk::enter(const Field& record) {
    // The flag holds for one record only: the fields that follow a nested record need the outer
    // record's flag again, as container() judges negative counts by it.
    const bool outer = event_;
    event_ = record.type->event;
    record.type->walk(record.at, *this);
    event_ = outer;
}

namespace {

// A number, or a few bytes of any other width.
void copy(void* to, const void* from, int width) {
    // Fixed sizes let the compiler make a plain move of each memcpy, which also copes with
    // unaligned addresses.
    switch (width) {
        case 1: std::memcpy(to, from, 1); break;
        case 2: std::memcpy(to, from, 2); break;
        case 4: std::memcpy(to, from, 4); break;
        case 8: std::memcpy(to, from, 8); break;
        default: std::memcpy(to, from, size_t(width));
    }
}

// Both know where they are in the buffer, and tell it at the end.
class ReadWalk : public Walk {
public:
    ReadWalk(csv::Buffer& b, int version)
        : Walk(version), base_(b.base), pos_(b.pos), end_(b.pos < 0 ? -1 : std::min(b.end, b.cap)) {}
    int read(const Field& record) {
        enter(record);
        return pos_;
    }

    unsigned char* block(size_t bytes) override { return take(int(bytes)); }    // `container` has seen that they are there
    size_t likely(int count, size_t size) const override {                      // they take an eighth of their size, at least
        // Limits a count the input merely claims: 1,000,000 items of size 40 with 100 bytes left
        // give 100 * 8 / 40 = 20. The size must not be 0.
        return std::min(size_t(count), size_t(end_ - pos_) * 8 / size);
    }

private:
    void fields(const Field* f, size_t count) override {
        const Field* const end = f + count;
        while (f != end && ok_) {
            // A run ends behind the count of a text or container, and before whatever has no fixed width.
            const Field* run = f;
            // One check serves a whole run: fields of 4 and 2 bytes before a container with a
            // 2-byte count need 8 bytes. take() doesn't check again.
            int64_t width = 0;
            for (; run != end && run->type->width; ++run) width += run->type->width;
            const bool counted = run != end && (run->type->kind == Type::Text || run->type->kind == Type::Container);
            if (counted) width += run->type->countWidth;
            // If the run doesn't fit, none of its fields is touched.
            if (!has(width)) return;

            for (; f != run && ok_; ++f) fixed(*f);
            if (f == end || !ok_) return;
            if (f->type->kind == Type::Text) text(*static_cast<std::string*>(f->at));
            else if (f->type->kind == Type::Container) container(*f);
            else fixed(*f);
            ++f;
        }
    }

    void fixed(const Field& f) {
        // A bool isn't copied as it stands, because a byte other than 0 or 1 would be no valid
        // bool; here each byte but 0 is true.
        const Type& t = *f.type;
        if (t.kind == Type::Record) enter(f);
        else if (t.kind == Type::Array) t.walk(f.at, *this);
        else if (t.kind == Type::Bool) *static_cast<bool*>(f.at) = *take(1) != 0;
        else copy(f.at, take(t.width), t.width);
    }

    bool left(int bytes) const override { return int64_t(end_) - pos_ >= bytes; }
    // Unlike left(), this records a failure in ok_, which then stays false for the rest of the
    // walk.
    bool has(int64_t bytes) { return ok_ = ok_ && bytes <= int64_t(end_) - pos_; }
    unsigned char* take(int bytes) { return base_ + std::exchange(pos_, pos_ + bytes); }    // that are there

    int number(int width) {
        // Narrow counts fill the low bytes on a little-endian machine and the rest stays 0: ff ff
        // reads as 65535, not as -1.
        int value = 0;
        copy(&value, take(width), width);
        return value;
    }

    void text(std::string& out) {
        // fields() has already checked that these four bytes are there; the characters need a
        // check of their own.
        const int count = number(4);
        if (count < 0) ok_ = false;
        else if (has(count)) out.assign(reinterpret_cast<const char*>(take(count)), size_t(count));
    }

    void container(const Field& f) {
        const Type& t = *f.type;
        int count = number(t.countWidth);
        // In an event a negative count means an empty container; elsewhere it ends the reading.
        if (count < 0 && event_) count = 0;
        if (count < 0) ok_ = false;
        else if (has(int64_t(count) * t.elementWidth)) t.fill(f.at, *this, count);
    }

    unsigned char* const base_;
    int pos_;
    const int end_;
};

class WriteWalk : public Walk {
public:
    explicit WriteWalk(csv::Buffer& b) : Walk(newest), b_(b), pos_(b.pos) {}
    void write(const Field& record) {
        enter(record);
        b_.pos = pos_;
    }

    unsigned char* block(size_t bytes) override {
        // Null when the block doesn't fit as the buffer stands. Unlike take(), this neither asks
        // the buffer for room nor marks an overflow.
        return pos_ >= 0 && bytes <= size_t(std::max(b_.cap - pos_, 0)) ? take(int(bytes)) : nullptr;
    }

private:
    void fields(const Field* f, size_t count) override {
        for (const Field* end = f + count; f != end; ++f) {
            const Type& t = *f->type;
            if (t.kind == Type::Record) enter(*f);
            else if (t.kind == Type::Array) t.walk(f->at, *this);
            else if (t.kind == Type::Text) text(*static_cast<std::string*>(f->at));
            else if (t.kind == Type::Container) container(*f);
            else put(f->at, t.width);
        }
    }

    unsigned char* take(int bytes) {
        if (pos_ >= 0 && bytes <= b_.cap - pos_) return b_.base + std::exchange(pos_, pos_ + bytes);
        // The buffer's own take() needs the current position, and may change it along with the
        // memory, so both are fetched anew afterwards.
        b_.pos = pos_;
        unsigned char* to = b_.take(bytes);
        pos_ = b_.pos;
        if (!to) b_.overflowed = true;
        return to;
    }
    void put(const void* from, int width) {
        if (unsigned char* to = take(width)) copy(to, from, width);
    }

    void text(const std::string& value) {
        // The count is written as an int, so a longer text is cut to what it can hold, and count
        // and characters agree.
        const int length = int(std::min<size_t>(value.size(), INT_MAX));
        put(&length, 4);
        put(value.data(), length);
    }

    void container(const Field& f) {
        const size_t size = f.type->size(f.at);
        put(&size, f.type->countWidth);    // its lowest bytes
        f.type->each(f.at, *this);
    }

    csv::Buffer& b_;
    int pos_;
};

}    // namespace

bool read(const Field& record, csv::Buffer& b, int version) {
    ReadWalk w(b, version);
    // The position moves even on failure, and fields read before it keep their new values.
    b.pos = w.read(record);
    return w.ok();
}

// Returns nothing: a caller learns from b.overflowed that bytes were left out.
void write(const Field& record, csv::Buffer& b) { WriteWalk(b).write(record); }

}    // namespace wire
