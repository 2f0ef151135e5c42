#include "Classes/Core/net/Encryptor.h"

#include <climits>
#include <random>

void Encryptor::encrypt(char* bytes, unsigned length, char key) {
    for (unsigned i = 0; i < length; ++i) bytes[i] ^= key;
}

// Not from the game's own random numbers: tests script those, and a new value must not shift them.
char Encryptor::newKey() {
    thread_local std::minstd_rand engine(std::random_device{}());
    return char(std::uniform_int_distribution<int>(1, 255)(engine));
}

template<> EncryptorType<int>& EncryptorType<int>::operator*=(float factor) {
    const float product = float(read()) * factor;
    if (product >= 2147483648.f) store(INT_MAX);
    else store(product > -2147483648.f ? int(product) : INT_MIN);
    return *this;
}
