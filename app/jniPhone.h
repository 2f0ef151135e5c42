// A real phone: its methods are static ones of Java classes.
#pragma once

#include "platform/Phone.h"

#include <jni.h>

class JavaPhone : public Phone {
public:
    explicit JavaPhone(JavaVM* machine) : machine_(machine) {}
    using Phone::call;
    std::string call(const PhoneMethod&, const std::vector<std::string>& arguments) override;    // on a thread that Java knows

private:
    JavaVM* machine_;
};

std::string textOf(JNIEnv*, jstring);    // null is the empty text
