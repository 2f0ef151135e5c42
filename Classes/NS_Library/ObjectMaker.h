// Reads scene files and builds what they describe. Each kind of object has one maker, a static object in its source file:
//
//     static const KindOf<Sprite> sprite{"Sprite"};
#pragma once

#include "Classes/NS_Library/ObjectCD.h"

#include <cstdint>

namespace NS {

class Object;
class Stream;

enum class SubBlocks : uint8_t { Allowed, Refused, Needed };

class ObjectMaker {
public:
    // ---- Files, by their path without extension. Null when one can't be read or has a fault, which the log tells.
    static Description loadCD(const std::string& path, bool useCache);
    static Description loadCD(Stream&, const std::string& path, bool useCache);

    static bool addCDToCache(const std::string& path, const Description&);    // false when there is one
    static Description findCdFromCache(const std::string& path);
    static bool removeCDFromCache(const std::string& path);
    static void clearCache();

    // What other files can import.
    static bool loadLibCD(const std::string& path);
    static bool unloadLibCD(const std::string& path);
    static Description getLibCD(const std::string& path);
    static void clearLibCD();

    // ---- Objects. Null when one can't be built. What fails inside it stays away, and so do its later siblings.
    static Object* createObject(const std::string& path, bool useCache);
    static Object* createObject(const ObjectCD&);
    static Object* createObjectByLib(const std::string& path);
    static bool destroyObject(Object*);
    static Object* findObjectByID(uint32_t number);
    static std::string generateObjectName();

    // ---- Kinds
    static const ObjectMaker* getObjectMaker(std::string_view kind);
    const char* getMakeClassName() const { return kind_; }
    virtual Object* create(const ObjectCD&) const;

protected:
    explicit ObjectMaker(const char* kind, SubBlocks = SubBlocks::Allowed);
    virtual ~ObjectMaker() = default;
    virtual Object* onCreate() const { return nullptr; }

private:
    static void createChildren(Object& parent, const ObjectCD&);

    const char* kind_;
    SubBlocks sub_;
};

template<class T> class KindOf final : public ObjectMaker {
public:
    explicit KindOf(const char* kind, SubBlocks sub = SubBlocks::Allowed) : ObjectMaker(kind, sub) {}

private:
    Object* onCreate() const override { return stage::create<T>(); }
};

}    // namespace NS
