// Records as text that people can read and edit.
#include "base/WalkText.h"

#include <charconv>

namespace wire {

namespace {

// Builds the text in one string and picks separators from its last character. It runs at the
// newest version, so fields guarded by since are printed too.
class PrintWalk : public Walk {
public:
    PrintWalk() : Walk(newest) {}
    void start(const Field& f) {
        // The outermost record goes without braces, since one() adds them just for nested ones.
        if (f.type->kind == Type::Record) enter(f);
        else if (f.type->kind == Type::Container) lines(f);
        else one(f);
    }
    std::string out;

private:
    void fields(const Field* f, size_t count) override {
        // The flag is cleared while an element prints, so lists inside it stay on its line, and
        // set again for the next element.
        const bool ownLine = std::exchange(ownLines_, false);
        if (ownLine) out += "\n  ";
        for (const Field* end = f + count; f != end; ++f) one(*f);
        ownLines_ = ownLine;
    }

    void lines(const Field& f) {
        out += '[';
        ownLines_ = true;
        f.type->each(f.at, *this);
        // A trailing '[' means that each() visited nothing: an empty list becomes "[]", another
        // gets its bracket on a line of its own.
        out += out.back() == '[' ? "]" : "\n]";
    }

    void one(const Field& f) {
        const Type& t = *f.type;
        // A blank parts two values but does not follow an opening bracket or a line's indent, as
        // in {1 2 [3 4]}.
        if (!out.empty() && !std::strchr("{[ ", out.back())) out += ' ';
        if (t.kind == Type::Record || t.kind == Type::Array) {
            out += '{';
            t.kind == Type::Record ? enter(f) : t.walk(f.at, *this);
            out += '}';
        } else if (t.kind == Type::Container) {
            out += '[';
            t.each(f.at, *this);
            out += ']';
        } else if (t.kind == Type::Text) {
            text(*static_cast<std::string*>(f.at));
        } else if (t.kind == Type::Real) {
            t.width == 4 ? number(*static_cast<float*>(f.at)) : number(*static_cast<double*>(f.at));
        } else {
            // The value's bytes land in the low end of v, which relies on a little-endian machine.
            int64_t v = 0;
            std::memcpy(&v, f.at, size_t(t.width));
            if (t.kind == Type::Signed && t.width < 8) {
                // Carries the sign up: an int8_t of -3 is copied as 253, moved up 56 bits and back
                // down, and is -3 again.
                const int unused = 64 - 8 * t.width;
                v = int64_t(uint64_t(v) << unused) >> unused;
            }
            number(v);
        }
    }

    template<class T> void number(T value) {
        char digits[32];
        out.append(digits, std::to_chars(digits, std::end(digits), value).ptr);    // reads back as the same value
    }

    void text(const std::string& value) {
        out += '"';
        for (const char c : value) {
            if (c == '"' || c == '\\') out += '\\';
            if (c == '\n') out += "\\n";
            else out += c;
        }
        out += '"';
    }

    bool ownLines_ = false;    // for the elements of the outermost list
};

// Two flags tell endings apart: ok_ stops the walk, also at a list's closing bracket, while
// spoiled_ marks text that did not fit.
class ScanWalk : public Walk {
public:
    ScanWalk(std::string_view text, bool mayEndEarly) : Walk(newest), rest(text), mayEndEarly_(mayEndEarly) {}
    void start(const Field& f) { f.type->kind == Type::Record ? enter(f) : fields(&f, 1); }
    std::string_view rest;

private:
    // Skips blanks and line breaks without taking what follows; 0 stands for the end of the text.
    char next() {
        rest.remove_prefix(std::min(rest.find_first_not_of(" \n"), rest.size()));
        return rest.empty() ? 0 : rest.front();
    }
    bool take(char wanted) {
        if (next() != wanted) return false;
        rest.remove_prefix(1);
        return true;
    }

    void fields(const Field* f, size_t count) override {
        // Clearing ok_ makes element() return false, which is how fill() learns that the list is
        // over.
        if (inList_ && next() == ']') ok_ = false;    // no further element
        for (const Field* end = f + count; f != end && ok_; ++f) {
            // The remaining fields keep their values. Elements of a list are exempt, but a record
            // within a list may end early, as inList_ is false there.
            if (mayEndEarly_ && !inList_ && (next() == '}' || rest.empty())) return;
            if (!one(*f)) ok_ = false, spoiled_ = true;
        }
    }

    bool one(const Field& f) {
        const Type& t = *f.type;
        if (t.kind == Type::Text) return text(*static_cast<std::string*>(f.at));
        if (t.kind == Type::Real) return t.width == 4 ? number(*static_cast<float*>(f.at)) : number(*static_cast<double*>(f.at));
        if (t.kind != Type::Record && t.kind != Type::Array && t.kind != Type::Container) return integer(f);

        const bool list = t.kind == Type::Container, outer = std::exchange(inList_, list);
        if (!take(list ? '[' : '{')) return false;
        // The count is unknown, so fill() gets the largest one and runs until ']' stops it. With
        // "[1 2]" the third element fails and is dropped, then ok_ is restored unless something
        // was spoiled.
        if (list) t.fill(f.at, *this, 0x7fffffff), ok_ = !spoiled_;
        else if (t.kind == Type::Record) enter(f);
        else t.walk(f.at, *this);
        inList_ = outer;
        return ok_ && take(list ? ']' : '}');
    }

    bool integer(const Field& f) {
        // An int8_t has 7 bits, so -128 to 127; a uint8_t has 8, so 0 to 255. From 63 bits on the
        // shift would overflow, hence the fixed limit.
        const int bits = 8 * f.type->width - (f.type->kind == Type::Signed);
        const int64_t highest = f.type->kind == Type::Bool ? 1 : bits > 62 ? INT64_MAX : (int64_t(1) << bits) - 1;
        int64_t value = 0;
        if (!number(value) || value > highest || value < (f.type->kind == Type::Signed ? -highest - 1 : 0)) return false;
        std::memcpy(f.at, &value, size_t(f.type->width));
        return true;
    }

    template<class T> bool number(T& value) {
        // from_chars does not skip blanks itself.
        next();
        const auto [end, error] = std::from_chars(rest.data(), rest.data() + rest.size(), value);
        if (error != std::errc()) return false;
        rest.remove_prefix(size_t(end - rest.data()));
        return true;
    }

    bool text(std::string& out) {
        if (!take('"')) return false;
        out.clear();
        while (!rest.empty()) {
            char c = rest.front();
            rest.remove_prefix(1);
            if (c == '"') return true;
            if (c == '\\' && !rest.empty()) {
                c = rest.front() == 'n' ? '\n' : rest.front();
                rest.remove_prefix(1);
            }
            out += c;
        }
        // The text ended before its closing quote.
        return false;
    }

    const bool mayEndEarly_;
    bool inList_ = false;     // the innermost bracket is a list's
    bool spoiled_ = false;    // something else than a value stood there
};

}    // namespace

std::string print(const Field& f) {
    PrintWalk w;
    w.start(f);
    return std::move(w.out);
}

bool scan(std::string_view& text, const Field& f) {
    ScanWalk w(text, false);
    w.start(f);
    // The caller's view moves on success alone, though fields read before a failure have already
    // been changed.
    if (w.ok()) text = w.rest;
    return w.ok();
}

bool scanStored(std::string_view text, const Field& f) {
    ScanWalk w(text, true);
    w.start(f);
    // Blanks and line breaks may follow the value, anything else makes it fail.
    return w.ok() && w.rest.find_first_not_of(" \n") == std::string_view::npos;
}

}    // namespace wire
