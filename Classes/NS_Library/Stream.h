// Bytes in memory or on disk, read and written the same way.
#pragma once

#include "base/Format.h"

#include <cstdint>
#include <cstdio>
#include <memory>
#include <string>

namespace NS {

class Stream {
public:
    enum SEEK_MODE { FromStart, FromHere, ToEnd };

    Stream() = default;
    Stream(const Stream&) = delete;    // what it reads may lie in itself
    virtual ~Stream() = default;
    virtual unsigned read(void* buffer, unsigned length) = 0;    // both tell how many bytes went
    virtual unsigned write(const void* buffer, unsigned length) = 0;
    virtual int readLine(std::string& line) = 0;    // without its end, and without carriage returns
    virtual unsigned getCurPos() const = 0;
    virtual void setCurPos(unsigned offset, SEEK_MODE) = 0;
    virtual unsigned getSize() const = 0;
    virtual bool isEnd() const = 0;
    virtual bool close() = 0;

    template<class... A> unsigned printf(std::string_view form, const A&... a) {
        const std::string text = format(form, a...);
        return write(text.data(), unsigned(text.size()));
    }
    // A text after its length.
    unsigned readStr(std::string& text);
    unsigned writeStr(const std::string& text);
};

class FileStream : public Stream {
public:
    enum Type { OnDisk, InMemory };
    // How it is opened: bits.
    enum Mode : uint32_t {
        Read = 0x8000,
        Write = 0x1000,    // neither this nor Read: at the end
        Binary = 0x100,
        Update = 0x4000,
        Writable = 0x2000,    // in memory
        Borrowed = 0x10,      // in memory that somebody else gave: it can't grow
    };

    virtual Type getFileType() const = 0;
    virtual unsigned getFileSize() const = 0;
    virtual void flush() {}
    uint32_t getFileOpenMode() const { return openMode_; }
    const std::string& getFileName() const { return fileName_; }

protected:
    std::string fileName_;
    uint32_t openMode_ = 0;
};

class StdFile : public FileStream {
public:
    bool openFile(const std::string& path, uint32_t mode);    // false when one is open already

    unsigned read(void* buffer, unsigned length) override;
    unsigned write(const void* buffer, unsigned length) override;
    int readLine(std::string& line) override;    // the line's length: 0 is an empty one, too
    unsigned getCurPos() const override;         // 0xffffffff without a file
    void setCurPos(unsigned offset, SEEK_MODE) override;
    unsigned getSize() const override { return size_; }    // when it was opened
    unsigned getFileSize() const override { return size_; }
    Type getFileType() const override { return OnDisk; }
    bool isEnd() const override;
    void flush() override;
    bool close() override;

private:
    struct Closer {
        void operator()(std::FILE* f) const { std::fclose(f); }
    };
    std::unique_ptr<std::FILE, Closer> file_;
    unsigned size_ = 0;
};

class MemFile : public FileStream {
public:
    // Without a buffer it brings its own, which grows by steps when it may be written.
    bool createMemFile(const std::string& name, uint32_t mode, unsigned capacity, unsigned growStep, char* buffer = nullptr);
    bool createAssetFile(const std::string& path, uint32_t mode);    // a file of the package, whole
    bool destroyMemFile();                                           // false when there was nothing

    unsigned read(void* buffer, unsigned length) override;
    unsigned write(const void* buffer, unsigned length) override;
    int readLine(std::string& line) override;    // the bytes that it took: 0 only at the end
    unsigned getCurPos() const override { return position_; }
    void setCurPos(unsigned offset, SEEK_MODE) override;    // never beyond the end
    unsigned getSize() const override { return size_; }     // as far as it was written
    unsigned getFileSize() const override { return capacity_; }
    unsigned getGrowSize() const { return growStep_; }
    Type getFileType() const override { return InMemory; }
    bool isEnd() const override { return position_ >= capacity_; }
    bool close() override { return destroyMemFile(); }

private:
    void grow(unsigned length);

    std::string own_;
    char* data_ = nullptr;    // its own or a borrowed one
    unsigned capacity_ = 0, growStep_ = 0, position_ = 0, size_ = 0;
};

}    // namespace NS
