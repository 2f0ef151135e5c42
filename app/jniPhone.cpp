/*
 * Calls static Java methods through JNI and carries texts between UTF-8 and Java's UTF-16.
 * JavaPhone::call() finds the method by class, name and signature, turns the text arguments into
 * the types that the signature names, and brings a text answer back through textOf(). A class,
 * method or call that fails in Java gives an empty answer, and its exception is cleared.
 */
#include "app/jniPhone.h"

#include "base/Cells.h"
#include "base/Machine.h"
#include "base/Utf8.h"

#include <cstdlib>

// Java's own text functions know another UTF-8, which has no place for every character. So texts pass as UTF-16.

static jstring toJava(JNIEnv* env, std::string_view text) {
    std::u16string units;
    while (const char32_t c = takeCharacter(text)) {
        // 0xd7c0 is 0xd800 less 0x10000 >> 10, which saves subtracting first: 0x1f600 becomes
        // 0xd83d, then 0xde00.
        if (c > 0xffff) units += char16_t(0xd7c0 + (c >> 10));
        units += char16_t(c > 0xffff ? 0xdc00 | (c & 0x3ff) : c);
    }
    return env->NewString(reinterpret_cast<const jchar*>(units.data()), jsize(units.size()));
}

static void append(std::string& text, char32_t c) {
    if (c < 0x80) {
        text += char(c);
        return;
    }
    // The count of bytes after the first. For 0x20ac it is 2: the lead byte is 0xe0 | 2 = 0xe2,
    // then 0x82 and 0xac follow. The cast to char drops what the shift pushes above eight bits.
    const int more = c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
    text += char((0xf0 << (3 - more)) | (c >> (6 * more)));
    for (int i = more - 1; i >= 0; --i) text += char(0x80 | ((c >> (6 * i)) & 0x3f));
}

std::string textOf(JNIEnv* env, jstring java) {
    if (!java) return {};
    std::u16string units(size_t(env->GetStringLength(java)), 0);
    env->GetStringRegion(java, 0, jsize(units.size()), reinterpret_cast<jchar*>(units.data()));
    std::string text;
    for (size_t i = 0; i < units.size(); ++i) {
        // The last unit gets 0 as its neighbour, so half a pair there, as anywhere else, becomes
        // brokenCharacter. 0xd83d with 0xde00 gives 0x10000 + (0x3d << 10 | 0x200) = 0x1f600.
        const char32_t unit = units[i], next = i + 1 < units.size() ? units[i + 1] : 0;
        const bool pair = (unit & 0xfc00) == 0xd800 && (next & 0xfc00) == 0xdc00;
        if (pair) ++i;
        append(text, pair                        ? 0x10000 + ((unit & 0x3ff) << 10 | (next & 0x3ff))
                     : (unit & 0xf800) == 0xd800 ? brokenCharacter
                                                 : unit);
    }
    return text;
}

// The arguments as the signature wants them: "(ILjava/lang/String;Z)V".
static std::vector<jvalue> toJava(JNIEnv* env, std::string_view signature, const std::vector<std::string>& arguments) {
    std::vector<jvalue> values;
    size_t at = 1;
    for (const std::string& argument : arguments) {
        if (at >= signature.size() || signature[at] == ')') break;
        jvalue value{};
        switch (signature[at]) {
            case 'I': value.i = csv::toInt(argument); break;
            case 'Z': value.z = csv::toInt(argument) != 0; break;
            case 'F': value.f = std::strtof(argument.c_str(), nullptr); break;
            // Any letter but I, Z and F is taken for a class that accepts a text. In the signature
            // above, at goes from 2 to the ';' at 19, and ++at then reaches the Z.
            default: value.l = toJava(env, argument); at = signature.find(';', at);
        }
        values.push_back(value);
        ++at;
    }
    return values;
}

std::string JavaPhone::call(const PhoneMethod& method, const std::vector<std::string>& arguments) {
    JNIEnv* env = nullptr;
    if (machine_->GetEnv(reinterpret_cast<void**>(&env), JNI_VERSION_1_4) != JNI_OK) return {};
    if (env->PushLocalFrame(jint(arguments.size()) + 8) != 0) return {};    // all that is taken goes with it
    std::string answer;
    const jclass owner = env->FindClass(method.owner);
    if (const jmethodID id = owner ? env->GetStaticMethodID(owner, method.name, method.signature) : nullptr) {
        const std::string_view signature = method.signature;
        const std::vector<jvalue> values = toJava(env, signature, arguments);
        // What doesn't return void must return a String, since the answer is cast to one. After an
        // exception the result isn't read.
        if (signature.ends_with(")V")) env->CallStaticVoidMethodA(owner, id, values.data());
        else if (const jobject text = env->CallStaticObjectMethodA(owner, id, values.data()); !env->ExceptionCheck())
            answer = textOf(env, static_cast<jstring>(text));
        if (env->ExceptionCheck())
            logError("phone", "%s Exception%s", method.name,
                     method.name == std::string_view("getMetaData") ? " key:" + arguments.at(0) : "");
    }
    env->ExceptionClear();    // also of a class or method that isn't there
    env->PopLocalFrame(nullptr);
    return answer;
}
