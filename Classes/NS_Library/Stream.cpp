/*
 * Moves bytes between a caller and either a stdio file or a block of memory, behind one interface.
 * writeStr and readStr handle a text together with a four-byte length and use nothing but the
 * virtual read and write, so they work on both kinds. StdFile leaves position and end to the C
 * library, while MemFile keeps its own position, which must not pass the capacity. Until one is
 * opened or created, reads and writes give 0.
 */
#include "Classes/NS_Library/Stream.h"

#include "base/Files.h"

namespace NS {

unsigned Stream::writeStr(const std::string& text) {
    const uint32_t length = uint32_t(text.size());
    // The lowest byte comes first whatever the machine's own order: a length of 300 becomes 44, 1,
    // 0, 0.
    const uint8_t head[] = {uint8_t(length), uint8_t(length >> 8), uint8_t(length >> 16), uint8_t(length >> 24)};
    return write(head, sizeof head) + write(text.data(), length);
}

unsigned Stream::readStr(std::string& text) {
    uint8_t head[4] = {};
    const unsigned start = read(head, sizeof head);
    uint32_t left = head[0] | head[1] << 8 | head[2] << 16 | uint32_t(head[3]) << 24;
    if (start < sizeof head || left == 0) return start;
    text.clear();
    char piece[4096];    // a wrong length must not make room for itself
    // A length of 5000 asks for 4096, then 904, then 0, which ends the loop. A stream that runs
    // out ends it sooner, so a result below 4 plus the length means a cut text.
    while (const unsigned got = read(piece, std::min<unsigned>(left, sizeof piece))) {
        text.append(piece, got);
        left -= got;
    }
    return start + unsigned(text.size());
}

// ---- On disk

bool StdFile::openFile(const std::string& path, uint32_t mode) {
    if (file_) return false;
    std::string letters = mode & Read ? "r" : mode & Write ? "w" : "a";
    letters += mode & Binary ? "b" : "t";
    if (mode & Update) letters += '+';
    file_.reset(std::fopen(path.c_str(), letters.c_str()));
    if (!file_) return false;
    std::fseek(file_.get(), 0, SEEK_END);
    // ftell gives -1 on failure, which counts as size 0. Later writes don't change this number.
    size_ = unsigned(std::max(std::ftell(file_.get()), 0l));
    std::fseek(file_.get(), 0, SEEK_SET);
    fileName_ = path;
    openMode_ = mode;
    return true;
}

unsigned StdFile::read(void* buffer, unsigned length) {
    return file_ && buffer ? unsigned(std::fread(buffer, 1, length, file_.get())) : 0;
}
unsigned StdFile::write(const void* buffer, unsigned length) {
    return file_ && buffer ? unsigned(std::fwrite(buffer, 1, length, file_.get())) : 0;
}

int StdFile::readLine(std::string& line) {
    line.clear();
    if (!file_) return 0;
    for (int c; (c = std::fgetc(file_.get())) != EOF && c != '\n';)
        if (c != '\r') line += char(c);
    return int(line.size());
}

unsigned StdFile::getCurPos() const { return file_ ? unsigned(std::ftell(file_.get())) : 0xffffffff; }

void StdFile::setCurPos(unsigned offset, SEEK_MODE from) {
    if (file_) std::fseek(file_.get(), long(offset), from == ToEnd ? SEEK_END : from == FromHere ? SEEK_CUR : SEEK_SET);
}

// With a file open, this turns true after a read has met the end, not when the position merely
// reaches it.
bool StdFile::isEnd() const { return !file_ || std::feof(file_.get()); }

void StdFile::flush() {
    if (file_) std::fflush(file_.get());
}

bool StdFile::close() {
    file_.reset();
    size_ = 0;
    fileName_.clear();
    return true;
}

// ---- In memory

bool MemFile::createMemFile(const std::string& name, uint32_t mode, unsigned capacity, unsigned growStep, char* buffer) {
    if (capacity == 0) capacity = growStep;
    if (data_ || capacity == 0) return false;
    if (!buffer) own_.assign(capacity, 0);
    data_ = buffer ? buffer : own_.data();
    fileName_ = name;
    openMode_ = buffer ? mode | Borrowed : mode;
    capacity_ = capacity;
    growStep_ = growStep;
    position_ = size_ = 0;
    return true;
}

bool MemFile::createAssetFile(const std::string& path, uint32_t mode) {
    std::optional<std::string> bytes = files::read(path);
    if (!bytes || data_) return false;
    own_ = std::move(*bytes);
    // Taken after the move, because a short string may keep its bytes inside the object itself.
    data_ = own_.data();
    fileName_ = path;
    openMode_ = mode | Borrowed;
    capacity_ = unsigned(own_.size());
    growStep_ = 512;
    position_ = size_ = 0;
    return true;
}

bool MemFile::destroyMemFile() {
    if (!data_) return false;
    own_.clear();
    data_ = nullptr;
    fileName_.clear();
    openMode_ = capacity_ = growStep_ = position_ = size_ = 0;
    return true;
}

unsigned MemFile::read(void* buffer, unsigned length) {
    if (!data_ || !buffer) return 0;
    // The position never exceeds the capacity, so the subtraction can't wrap.
    length = std::min(length, capacity_ - position_);
    std::memcpy(buffer, data_ + position_, length);
    position_ += length;
    return length;
}

unsigned MemFile::write(const void* buffer, unsigned length) {
    if (!data_ || !buffer) return 0;
    if (length > capacity_ - position_) grow(length);
    length = std::min(length, capacity_ - position_);
    std::memcpy(data_ + position_, buffer, length);
    position_ += length;
    size_ = std::max(size_, position_);
    return length;
}

void MemFile::grow(unsigned length) {
    if (growStep_ == 0 || openMode_ & Borrowed || !(openMode_ & (Write | Writable | Update))) return;
    // Rounds up to whole steps: with capacity 100, step 64, position 90 and length 80, 70 bytes
    // are missing, so 2 steps make 228. The caller must have found the room too small, or missing
    // would wrap.
    const uint64_t missing = uint64_t(position_) + length - capacity_, steps = (missing + growStep_ - 1) / growStep_;
    const uint64_t wanted = capacity_ + steps * growStep_;
    if (wanted > std::numeric_limits<unsigned>::max()) return;
    own_.resize(wanted);
    data_ = own_.data();
    capacity_ = unsigned(wanted);
}

int MemFile::readLine(std::string& line) {
    line.clear();
    if (!data_) return 0;
    const unsigned start = position_;
    while (position_ < capacity_) {
        const char c = data_[position_++];
        // A zero byte ends a line too. The result counts the dropped bytes as well: "ab\r\n"
        // yields "ab" and 4.
        if (c == '\n' || c == '\0') break;
        if (c != '\r') line += c;
    }
    return int(position_ - start);
}

void MemFile::setCurPos(unsigned offset, SEEK_MODE from) {
    if (!data_) return;
    // ToEnd ignores the offset. The 64-bit sum can't wrap, and the clamp keeps the bound that
    // read() and write() subtract by.
    const uint64_t to = from == ToEnd ? capacity_ : from == FromHere ? uint64_t(position_) + offset : offset;
    position_ = unsigned(std::min<uint64_t>(to, capacity_));
}

}    // namespace NS
