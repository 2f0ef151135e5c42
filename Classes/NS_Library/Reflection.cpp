/*
 * Keeps what is known of a class, its name, parent and properties, and finds properties by name.
 */
#include "Classes/NS_Library/Reflection.h"

#include "Classes/NS_Library/Text.h"
#include "base/Lookup.h"

#include <cxxabi.h>

namespace NS {

Rtti::Rtti(const std::string& n, const Rtti* p) : name(n), hash(HashIDMaker::makeHash(n)), parent(p) {
    // A copy: what the parent registers later doesn't appear here, so the parent must be complete
    // first.
    if (p) properties_ = p->properties_;
}

bool Rtti::isDerived(const Rtti* other) const {
    for (const Rtti* at = this; at; at = at->parent)
        if (at == other) return true;
    return false;
}

const IProperty* Rtti::findProperty(const std::string& property) const { return valueIn(properties_, property).get(); }

bool Rtti::appendProperty(const std::string& property, std::shared_ptr<const IProperty> p) {
    return properties_.emplace(property, std::move(p)).second;
}

std::string _getPureTypeName(const std::type_info& type) {
    const std::unique_ptr<char, void (*)(void*)> full(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
    const std::string name = full ? full.get() : type.name();
    // "NS::Lamp" becomes "Lamp". Without a colon or space, npos + 1 is 0 and the whole name stays.
    return name.substr(name.find_last_of(" :") + 1);
}

}    // namespace NS
