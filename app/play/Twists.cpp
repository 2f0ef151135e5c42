/*
 * Changes one field of an encoded message: the body is read into a fresh record, its fields are
 * visited in order, and the record is written again. walkBody makes this round trip for the public
 * functions, and eachField alone decides which fields are counted and in what order. So a number
 * that drawTwists gives out means the same field in twisted, provided that type and body are the
 * same.
 */
#include "app/play/Twists.h"

#include "base/Cells.h"
#include "protocol/Catalogue.h"

#include <algorithm>

using play::Twist;
using wire::Field;
using wire::Type;

namespace {

// Gives a function the fields of each step of a walk.
class Steps : public wire::Walk {
public:
    using Take = std::function<void(const Field*, size_t count)>;
    explicit Steps(Take take) : Walk(wire::newest), take_(std::move(take)) {}

private:
    void fields(const Field* f, size_t count) override { take_(f, count); }
    Take take_;
};

using Visitor = std::function<void(const Field&)>;

void eachField(const Field& f, const Visitor& visit) {
    const Type& type = *f.type;
    bool first = true;
    // Records and arrays get no number, only their parts do. A container is visited itself and
    // then its first entry; the visit comes first, so an entry that the visitor has just put in is
    // walked, too.
    Steps inner([&](const Field* parts, size_t count) {
        if (type.kind == Type::Container && !std::exchange(first, false)) return;
        for (size_t i = 0; i < count; ++i) eachField(parts[i], visit);
    });
    if (type.kind == Type::Record || type.kind == Type::Array) return type.walk(f.at, inner);
    visit(f);
    if (type.kind == Type::Container) type.each(f.at, inner);
}

// Only records are read and written: this is one that holds any field.
constexpr Type holder{.kind = Type::Record, .width = 0, .walk = [](void* f, wire::Walk& w) { w(*static_cast<Field*>(f)); }};

// The copied Field still points to the original storage, so the bytes are those of the real field.
std::string bytesOf(Field f) {
    csv::Buffer b(256, csv::Buffer::Growing);
    wire::write({&f, &holder}, b);
    return {reinterpret_cast<char*>(b.base), size_t(b.pos)};
}

void readInto(Field f, const std::string& bytes) {
    csv::Buffer b = csv::Buffer::view(bytes);
    wire::read({&f, &holder}, b, wire::newest);
}

// The body as it is afterwards.
std::string walkBody(const Type& record, const std::string& body, const Visitor& visit) {
    std::string after;
    catalogue::record(&record)->make([&](const Field& fresh) {
        readInto(fresh, body);
        eachField(fresh, visit);
        after = bytesOf(fresh);
    });
    return after;
}

// Its entries repeat; an empty one gets entries of zeros.
void resize(const Field& list, int length) {
    std::vector<std::string> entries;
    Steps collect([&](const Field* parts, size_t count) {
        entries.emplace_back();
        for (size_t i = 0; i < count; ++i) entries.back() += bytesOf(parts[i]);
    });
    list.type->each(list.at, collect);
    // An empty list shows nothing of an entry's size, so 4096 zero bytes are laid out for each
    // wanted one.
    if (entries.empty()) entries.emplace_back(4096, '\0');
    // The low bytes of the int come first on a little-endian machine: 60 with a count of two bytes
    // becomes 3C 00.
    std::string bytes(reinterpret_cast<char*>(&length), size_t(list.type->countWidth));
    // Three entries A, B, C and a length of 5 give A B C A B.
    for (size_t i = 0; i < size_t(length); ++i) bytes += entries[i % entries.size()];
    readInto(list, bytes);
}

void set(const Field& f, const std::string& value) {
    const Type& type = *f.type;
    const int64_t number = csv::toInt64(value);
    // At most 255, so that the length fits a count of one byte; "-1" becomes 0.
    if (type.kind == Type::Container) resize(f, int(std::clamp<int64_t>(number, 0, 255)));
    else if (type.kind == Type::Text)
        *static_cast<std::string*>(f.at) = value == "odd" ? "%s%n\xff<" : value == "long" ? std::string(2000, 'W') : "";
    else if (type.kind == Type::Bool) *static_cast<bool*>(f.at) = number != 0;
    else if (type.kind == Type::Real && type.width == 4) *static_cast<float*>(f.at) = float(number);
    else if (type.kind == Type::Real) *static_cast<double*>(f.at) = double(number);
    else std::memcpy(f.at, &number, size_t(type.width));
}

// Judged by the encoded bytes, so one test serves numbers, texts and lists.
bool isEmpty(const Field& f) { return bytesOf(f).find_first_not_of('\0') == std::string::npos; }

std::vector<std::string> valuesFor(const Field& f) {
    const Type& type = *f.type;
    if (type.kind == Type::Container) return {"0", "1", "2", "60"};
    if (type.kind == Type::Text) return {"empty", "odd", "long"};
    if (type.kind == Type::Bool) return {isEmpty(f) ? "1" : "0"};
    if (type.kind == Type::Real) return {"0", "-1", "9000000000000000000"};
    // The largest signed number of this width: one byte shifts by 56 and gives 127, and -most - 1
    // is -128. Eight bytes shift by 0.
    const int64_t most = INT64_MAX >> (64 - 8 * type.width);
    std::vector<std::string> values{std::to_string(most), std::to_string(-most - 1), "-1", isEmpty(f) ? "2" : "0"};
    if (type.width >= 4) values.emplace_back("987654");    // an id that no table has
    return values;
}

}    // namespace

std::string play::emptyBody(const Type& record) {
    return walkBody(record, {}, [](const Field&) {});
}

std::string play::twisted(const Type& record, const std::string& body, const Twist& twist) {
    int number = 0;
    return walkBody(record, body, [&](const Field& f) {
        if (number++ == twist.field) set(f, twist.value);
    });
}

std::vector<Twist> play::drawTwists(const Type& record, const std::string& body, size_t count, std::mt19937& dice) {
    std::vector<Twist> drawn, lengths, others;
    int number = 0;
    walkBody(record, body, [&](const Field& f) {
        const Type::Kind kind = f.type->kind;
        // A first field that is a Bool, or an integer of 0, is taken for the result. Its opposite
        // goes in before the shuffle, so it survives any count above 0.
        const bool isResult =
            number == 0 && (kind == Type::Bool || ((kind == Type::Signed || kind == Type::Unsigned) && isEmpty(f)));
        if (isResult) drawn.push_back({0, isEmpty(f) ? "1" : "0"});
        if (!isResult || kind != Type::Bool)
            for (std::string& value : valuesFor(f))
                (kind == Type::Container && !isEmpty(f) ? lengths : others).push_back({number, std::move(value)});
        ++number;
    });
    for (auto* pool : {&lengths, &others}) std::ranges::shuffle(*pool, dice);
    // The pools alternate, lengths first: L0 O0 L1 O1, until one runs out and the other goes on
    // alone.
    for (size_t i = 0; i < std::max(lengths.size(), others.size()); ++i)
        for (const auto* pool : {&lengths, &others})
            if (i < pool->size()) drawn.push_back((*pool)[i]);
    drawn.resize(std::min(drawn.size(), count));
    return drawn;
}

std::string play::shapeOf(const Type& record, const std::string& body) {
    std::string shape;
    walkBody(record, body, [&](const Field& f) {
        // The first sign tells whether the first field is zero, then each field adds a letter for
        // its kind. A filled list adds its first entry's letters, an empty one doesn't.
        if (shape.empty()) shape += isEmpty(f) ? '0' : '1';
        shape += char('a' + f.type->kind);
    });
    return shape;
}
