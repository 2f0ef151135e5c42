// Classes that name their properties, so that code can read and write them by name.
//
//     class Lamp : public RttiClass<Lamp, ClrObject> {
//         static void _onRegisterReflection() { registerProperty("power", &Lamp::power, &Lamp::setPower); }
//     };
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <typeinfo>
#include <vector>

namespace NS {

class Rtti;

struct NullClass {};    // above all

class ClrObject : public NullClass {
public:
    virtual const Rtti* getRtti() const = 0;
    virtual ~ClrObject() = default;
};

template<int id> struct TypeId {
    static constexpr int msTypeID = id;
};
template<class T> struct PropertyType;
template<> struct PropertyType<int> : TypeId<0> {};
template<> struct PropertyType<float> : TypeId<1> {};
template<> struct PropertyType<bool> : TypeId<2> {};
template<> struct PropertyType<const char*> : TypeId<3> {};
template<> struct PropertyType<std::string> : TypeId<3> {};

struct IProperty {
    virtual ~IProperty() = default;
    virtual int getType() const = 0;
};

template<class T> struct TypedProperty : IProperty {
    int getType() const override { return PropertyType<T>::msTypeID; }
    virtual T getValue(const ClrObject&) const = 0;
    virtual bool setValue(ClrObject&, const T&) const = 0;    // false when it can only be read
};

template<class C, class T> class Property : public TypedProperty<T> {
public:
    using Getter = T (C::*)() const;
    using Setter = void (C::*)(T);
    Property(Getter get, Setter set) : get_(get), set_(set) {}
    T getValue(const ClrObject& o) const override { return (static_cast<const C&>(o).*get_)(); }
    bool setValue(ClrObject& o, const T& value) const override {
        if (set_) (static_cast<C&>(o).*set_)(value);
        return set_ != nullptr;
    }

private:
    const Getter get_;
    const Setter set_;
};

// What is known of a class. It has the properties of its parent, too.
class Rtti {
public:
    Rtti(const std::string& name, const Rtti* parent);
    const std::string name;
    const uint32_t hash;
    const Rtti* const parent;

    bool isDerived(const Rtti* other) const;    // also of itself
    const IProperty* findProperty(const std::string& name) const;
    bool appendProperty(const std::string& name, std::shared_ptr<const IProperty>);    // false when the name is taken

private:
    std::map<std::string, std::shared_ptr<const IProperty>> properties_;
};

std::string _getPureTypeName(const std::type_info&);    // "Lamp", without namespaces

template<class C, class Base> class RttiClass : public Base {
public:
    const Rtti* getRtti() const override { return classRtti(); }
    static const Rtti* classRtti() {
        _initializeClassRtti();
        return msRtti;
    }
    static void _initializeClassRtti() {
        if (msRtti) return;
        const Rtti* parent = nullptr;
        if constexpr (requires { Base::classRtti(); }) parent = Base::classRtti();
        msRtti = new Rtti(_getPureTypeName(typeid(C)), parent);    // for the whole run
        C::_onRegisterReflection();
    }

protected:
    template<class T> static bool registerProperty(const std::string& name, T (C::*get)() const, void (C::*set)(T) = nullptr) {
        return msRtti->appendProperty(name, std::make_shared<Property<C, T>>(get, set));
    }

private:
    static inline Rtti* msRtti = nullptr;
};

// Whether the object has such a property, even one that can only be read and keeps its value.
template<class T> bool setValueTP(ClrObject& object, const std::string& name, const T& value) {
    const auto* property = dynamic_cast<const TypedProperty<T>*>(object.getRtti()->findProperty(name));
    if (property) property->setValue(object, value);
    return property;
}

}    // namespace NS
