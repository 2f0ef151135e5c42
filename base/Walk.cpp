#include "base/Walk.h"

namespace wire {

void Walk::enter(const Field& record) {
    const bool outer = event_;
    event_ = record.type->event;
    record.type->walk(record.at, *this);
    event_ = outer;
}

namespace {

class ReadWalk : public Walk {
public:
    ReadWalk(csv::Buffer& b, int version) : Walk(version), b_(b) {}
    void start(const Field& record) { enter(record); }

private:
    // A run ends behind the count of a text or container, and before whatever has no fixed width.
    static int widthOfRun(const Field* f, size_t count) {
        int width = 0;
        for (const Field* end = f + count; f != end; ++f) {
            const Type& t = *f->type;
            if (t.kind == Type::Text || t.kind == Type::Container) return width + t.countWidth;
            if (t.width == 0) return width;
            width += t.width;
        }
        return width;
    }

    void fields(const Field* f, size_t count) override {
        bool newRun = true;
        for (const Field* end = f + count; f != end && ok_; ++f) {
            const Type& t = *f->type;
            if (newRun && !has(widthOfRun(f, size_t(end - f)))) return;
            newRun = t.width == 0;
            if (t.kind == Type::Record) enter(*f);
            else if (t.kind == Type::Array) t.walk(f->at, *this);
            else if (t.kind == Type::Text) text(*static_cast<std::string*>(f->at));
            else if (t.kind == Type::Container) container(*f);
            else scalar(*f);
        }
    }

    bool has(int64_t bytes) { return ok_ = ok_ && bytes <= b_.left(); }

    void scalar(const Field& f) {
        const unsigned char* from = b_.take(f.type->width);
        if (!from) ok_ = false;
        else if (f.type->kind == Type::Bool) *static_cast<bool*>(f.at) = *from != 0;
        else std::memcpy(f.at, from, size_t(f.type->width));
    }

    void text(std::string& out) {
        const int count = csv::Reader::ReadBinBase<int>(b_);
        if (count < 0) ok_ = false;
        else if (has(count)) csv::Reader::ReadBinString(b_, count, out);
    }

    void container(const Field& f) {
        const Type& t = *f.type;
        int count = t.countWidth == 1   ? csv::Reader::ReadBinBase<uint8_t>(b_)
                    : t.countWidth == 2 ? csv::Reader::ReadBinBase<uint16_t>(b_)
                                        : csv::Reader::ReadBinBase<int>(b_);
        if (count < 0 && event_) count = 0;
        if (count < 0) ok_ = false;
        else if (has(int64_t(count) * t.elementWidth)) t.fill(f.at, *this, count);
    }

    csv::Buffer& b_;
};

class WriteWalk : public Walk {
public:
    explicit WriteWalk(csv::Buffer& b) : Walk(newest), b_(b) {}
    void start(const Field& record) { enter(record); }

private:
    void fields(const Field* f, size_t count) override {
        for (const Field* end = f + count; f != end; ++f) {
            const Type& t = *f->type;
            if (t.kind == Type::Record) enter(*f);
            else if (t.kind == Type::Array) t.walk(f->at, *this);
            else if (t.kind == Type::Text) csv::Writer::WriteBinString(b_, *static_cast<std::string*>(f->at));
            else if (t.kind == Type::Container) container(*f);
            else if (unsigned char* to = b_.take(t.width)) std::memcpy(to, f->at, size_t(t.width));
            else b_.overflowed = true;
        }
    }

    void container(const Field& f) {
        const size_t size = f.type->size(f.at);
        if (f.type->countWidth == 1) csv::Writer::WriteBinBase(b_, uint8_t(size));
        else if (f.type->countWidth == 2) csv::Writer::WriteBinBase(b_, uint16_t(size));
        else csv::Writer::WriteBinBase(b_, int(size));
        f.type->each(f.at, *this);
    }

    csv::Buffer& b_;
};

}    // namespace

bool read(const Field& record, csv::Buffer& b, int version) {
    ReadWalk w(b, version);
    w.start(record);
    return w.ok();
}

void write(const Field& record, csv::Buffer& b) { WriteWalk(b).start(record); }

}    // namespace wire
