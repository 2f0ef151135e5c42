// Message records: one walk over the fields reads, writes and prints them.
//
//     struct STRUCT_NS_ROLE_MAIL_TAKE { uint8_t result{}; bool more{}; MESSAGE(5000072) };
//     // in the source file
//     void STRUCT_NS_ROLE_MAIL_TAKE::walk(wire::Walk& w) { w(result); if (result == 0) w(more); }
//
// Field types: bool, integers, float, double, std::string; vectors, lists, sets, maps and fixed arrays of them; records.
// Everything is little-endian and unpadded; texts and containers begin with an int32 count.
#pragma once

#include "base/Buffer.h"

#include <array>
#include <concepts>
#include <cstdint>
#include <string>
#include <vector>

namespace wire {

class Walk;

// What the walk knows about the type of a field, so that one function serves all records.
struct Type {
    enum Kind : uint8_t { Bool, Unsigned, Signed, Real, Text, Container, Array, Record };
    Kind kind;
    int width;                                          // on the wire; 0 when it varies
    int countWidth = 4;                                 // of a container
    bool event = false;                                 // a record of the family that reads negative counts as empty
    int elementWidth = 0;                               // of a container, with its key; 0 when it varies
    void (*walk)(void*, Walk&) = nullptr;               // a record, or an array's elements
    size_t (*size)(const void*) = nullptr;              // of a container
    void (*each)(void*, Walk&) = nullptr;               // visits what a container holds
    void (*fill)(void*, Walk&, int count) = nullptr;    // empties it, then reads count elements
};

struct Field {
    void* at;
    const Type* type;
};

template<class T> struct TypeOf;
template<class T> Field field(T& value) {
    if constexpr (std::same_as<std::remove_const_t<T>, Field>) return value;
    else return {&value, &TypeOf<T>::type};
}

class Walk {
public:
    // One run after another: the fixed-width fields up to a text, a container or a record are read together or not at all.
    template<class... F> void operator()(F&&... f) {
        const Field list[] = {field(f)...};
        fields(list, sizeof...(F));
    }
    // A field that only layouts above a version have. Writers always write it.
    template<class F> void since(int version, F&& f) {
        if (version_ > version) (*this)(f);
    }
    // The end of a record that some senders leave out: read only when so many bytes are left. Writers always write it.
    template<class... F> void ifLeft(int bytes, F&&... f) {
        if (left(bytes)) (*this)(f...);
    }

    bool ok() const { return ok_; }    // false after a shortage: nothing more is done

    // For containers. `block` has the bytes of all their numbers, to be read or filled, or null: then each one is walked by
    // itself.
    bool element(const Field& f) {
        fields(&f, 1);
        return ok_;
    }
    virtual unsigned char* block(size_t bytes) { return nullptr; }
    virtual size_t likely(int count, size_t size) const { return 0; }    // how many of so many records of this size may follow

protected:
    explicit Walk(int version) : version_(version) {}
    virtual ~Walk() = default;
    virtual void fields(const Field*, size_t count) = 0;
    virtual bool left(int bytes) const { return true; }
    void enter(const Field& record);    // walks a nested record

    int version_;
    bool ok_ = true;
    bool event_ = false;    // of the record being walked
};

inline constexpr int newest = 0x7fffffff;

bool read(const Field& record, csv::Buffer&, int version);
void write(const Field& record, csv::Buffer&);

// Values as text, in wire order: numbers, "texts", {records} and [lists]. A list by itself has a line for each element.
// For files and tests, never for the log.
std::string print(const Field&);
bool scan(std::string_view& text, const Field&);    // takes a value off the text; false when something else stands there

template<class R> std::string print(const R& record) { return print(field(const_cast<R&>(record))); }

template<class T>
concept IsRecord = requires(T& t, Walk& w) { t.walk(w); };

template<class T>
    requires std::is_arithmetic_v<T>
struct TypeOf<T> {
    static constexpr Type type{std::same_as<T, bool>         ? Type::Bool
                               : std::is_floating_point_v<T> ? Type::Real
                               : std::is_signed_v<T>         ? Type::Signed
                                                             : Type::Unsigned,
                               sizeof(T)};
};
template<> struct TypeOf<std::string> {
    static constexpr Type type{Type::Text, 0};
};

template<class T> constexpr bool inEventFamily = requires { T::event_family_; };

template<IsRecord T> struct TypeOf<T> {
    static constexpr int width() {
        if constexpr (requires { T::wire_width_; }) return T::wire_width_;
        else return 0;
    }
    static void walk(void* p, Walk& w) { static_cast<T*>(p)->walk(w); }
    static constexpr Type type{Type::Record, width(), 0, inEventFamily<T>, 0, walk};
};

template<class T, size_t N> struct ArrayType {
    static void walk(void* p, Walk& w) {
        for (size_t i = 0; i < N && w.ok(); ++i) w(static_cast<T*>(p)[i]);
    }
    static constexpr Type type{Type::Array, TypeOf<T>::type.width* int(N), 0, false, 0, walk};
};
template<class T, size_t N> struct TypeOf<T[N]> : ArrayType<T, N> {};
template<class T, size_t N> struct TypeOf<std::array<T, N>> : ArrayType<T, N> {};

// Vectors, linked lists and sets hold elements; maps hold a key and a value.
template<class C>
concept IsMap = requires { typename C::mapped_type; };
template<class C>
concept IsContainer = requires(C c) {
    typename C::value_type;
    c.begin();
    c.clear();
} && !std::same_as<C, std::string>;

template<class A, class B> constexpr int widthOfBoth() {
    constexpr int a = TypeOf<A>::type.width, b = TypeOf<B>::type.width;
    return a && b ? a + b : 0;
}

// What lies on the wire as it does in memory. A flag may arrive as any byte.
template<class T> constexpr bool isNumber = std::is_arithmetic_v<T> && !std::same_as<T, bool>;

template<IsContainer C> struct TypeOf<C> {
    static size_t size(const void* p) { return static_cast<const C*>(p)->size(); }

    static constexpr bool ofNumbers() {
        if constexpr (IsMap<C>) return isNumber<typename C::key_type> && isNumber<typename C::mapped_type>;
        else return isNumber<typename C::value_type>;
    }
    template<class T> static void put(unsigned char*& to, T value) {
        std::memcpy(to, &value, sizeof value);
        to += sizeof value;
    }
    template<class T> static T next(const unsigned char*& from) {
        T value;
        std::memcpy(&value, from, sizeof value);
        from += sizeof value;
        return value;
    }

    static void each(void* p, Walk& w) {
        if constexpr (ofNumbers()) {
            if (unsigned char* to = w.block(size(p) * size_t(elementWidth()))) {
                for (const auto& x : *static_cast<const C*>(p)) {
                    if constexpr (IsMap<C>) put(to, x.first), put(to, x.second);
                    else put(to, x);
                }
                return;
            }
        }
        for (auto&& x : *static_cast<C*>(p)) {
            if constexpr (IsMap<C>) w(const_cast<typename C::key_type&>(x.first), x.second);
            else if constexpr (std::same_as<typename C::value_type, bool>) {
                bool value = x;
                w(value);
            } else w(const_cast<typename C::value_type&>(x));
            if (!w.ok()) return;
        }
    }

    static void fill(void* p, Walk& w, int count) {
        C& c = *static_cast<C*>(p);
        c.clear();
        if constexpr (ofNumbers()) {
            if (const unsigned char* from = w.block(size_t(count) * size_t(elementWidth()))) {
                if constexpr (requires { c.reserve(0); }) c.reserve(size_t(count));
                while (count-- > 0) {
                    if constexpr (IsMap<C>) {
                        const auto key = next<typename C::key_type>(from);
                        c.emplace_hint(c.end(), key, next<typename C::mapped_type>(from));    // of equal keys the first stays
                    } else c.insert(c.end(), next<typename C::value_type>(from));
                }
                return;
            }
        }
        if constexpr (requires { c.reserve(0); }) c.reserve(w.likely(count, sizeof(typename C::value_type)));
        while (count-- > 0) {
            if constexpr (IsMap<C>) {
                typename C::key_type key{};
                typename C::mapped_type value{};
                if (!w.element(field(key)) || !w.element(field(value))) return;
                c.emplace(std::move(key), std::move(value));    // of equal keys the first stays
            } else if constexpr (requires { requires std::same_as<decltype(c.back()), typename C::value_type&>; }) {
                c.emplace_back();
                if (!w.element(field(c.back()))) return c.pop_back();
            } else {
                typename C::value_type value{};
                if (!w.element(field(value))) return;
                c.insert(c.end(), std::move(value));
            }
        }
    }

    static constexpr int elementWidth() {
        if constexpr (IsMap<C>) return widthOfBoth<typename C::key_type, typename C::mapped_type>();
        else return TypeOf<typename C::value_type>::type.width;
    }
    static constexpr Type type{Type::Container, 0, 4, false, elementWidth(), nullptr, size, each, fill};
};

// A container whose count takes fewer bytes: w(wire::counted<uint16_t>(list))
template<class Count, IsContainer C> Field counted(C& c) {
    static constexpr Type type = [] {
        Type t = TypeOf<C>::type;
        t.countWidth = sizeof(Count);
        return t;
    }();
    return {&c, &type};
}

}    // namespace wire

// The members of every record. Records are plain values: their fields stand before this, which ends the struct.
#define RECORD                                                                                                   \
    void walk(wire::Walk&);                                                                                      \
    bool read(csv::Buffer& b, int version = wire::newest) { return wire::read(wire::field(*this), b, version); } \
    void writeNoEnd(csv::Buffer& b) const {                                                                      \
        wire::write(wire::field(const_cast<std::remove_cvref_t<decltype(*this)>&>(*this)), b);                   \
    }                                                                                                            \
    void write(csv::Buffer& b) const {                                                                           \
        writeNoEnd(b);                                                                                           \
        b.end = b.pos;                                                                                           \
    }

// Besides RECORD: the message id; the width of a record of fixed-width fields; the family that reads a negative count as 0.
#define MESSAGE(id) RECORD static constexpr uint32_t message_id_ = id;
#define FIXED(width) static constexpr int wire_width_ = width;
#define EVENT static constexpr bool event_family_ = true;
