// Values that somebody could look for and change in memory are kept masked, each under a key of its own.
#pragma once

#include <cstring>

class Encryptor {
public:
    static void encrypt(char* bytes, unsigned length, char key);    // the same call restores them
    static char newKey();                                           // never 0
};

template<class T> class EncryptorType {
public:
    EncryptorType() : EncryptorType(T()) {}
    EncryptorType(const T& plain) : key_(Encryptor::newKey()) { store(plain); }
    EncryptorType(const EncryptorType&) = default;
    EncryptorType& operator=(const EncryptorType&) = default;
    virtual EncryptorType& operator=(const T& plain) {
        store(plain);
        return *this;
    }

    T read() const {
        char bytes[sizeof(T)];
        std::memcpy(bytes, masked_, sizeof(T));
        Encryptor::encrypt(bytes, sizeof(T), key_);
        T plain;
        std::memcpy(&plain, bytes, sizeof(T));
        return plain;
    }
    EncryptorType& operator*=(float factor);    // of integers; truncates, and stops at the ends of the range

private:
    void store(const T& plain) {
        std::memcpy(masked_, &plain, sizeof(T));
        Encryptor::encrypt(masked_, sizeof(T), key_);
    }

    char masked_[sizeof(T)];
    char key_;
};

template<> EncryptorType<int>& EncryptorType<int>::operator*=(float factor);
