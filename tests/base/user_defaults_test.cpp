/*
 * Checks what reaches the disk: settings read back by a second object, damaged files moved aside
 * before a new save, one file written by two processes, and enciphered credentials. The tests
 * write below files::writablePath(), then compare raw bytes through onDisk or open a fresh object
 * on the same file, so a value that lived only in memory doesn't pass.
 */
#include "base/Files.h"
#include "base/UserDefaults.h"

#include <gtest/gtest.h>

#include <sys/wait.h>
#include <unistd.h>
#include <cmath>
#include <filesystem>
#include <limits>

namespace {

// A read that yields nothing gives empty text, the same as an empty file.
std::string onDisk(const std::string& name) { return files::read(files::writablePath() + name).value_or(""); }

bool onlyForThePlayer(const std::string& name) {
    using enum std::filesystem::perms;
    // Equality and not a mask: 0600 passes, while 0644 fails because of its further bits.
    return std::filesystem::status(files::writablePath() + name).permissions() == (owner_read | owner_write);
}

}    // namespace

TEST(UserDefaults, KeepWhatWasSet) {
    // Serves as key and as value. It holds what could upset a line of key=value: the equals sign,
    // a backslash before an n, a real line break, a tab and bytes beyond ASCII.
    const std::string odd = "a=b\\n\n[%d]= \t\xe5\xbc\xa0";
    const float floats[] = {
        0.1f, -0.f, 1.3f, 2.8f, std::numeric_limits<float>::denorm_min(), std::numeric_limits<float>::max(), -INFINITY};
    {
        // This object is gone before the file is opened again, so what is read below comes from
        // disk.
        UserDefaults d("test/kept.txt");
        d.setInt("zero", 0);
        d.setInt("least", INT32_MIN);
        d.setBool("off", false);
        d.setText(odd, odd);
        d.setText("empty", "");
        d.setText("gone", "x");
        d.remove("gone");
        for (int i = 0; i < 7; ++i) d.setFloat("float" + std::to_string(i), floats[i]);
        d.save();
    }
    const UserDefaults d("test/kept.txt");    // the next run of the game
    // Where a fallback is passed here, it differs from the value kept, so a lost entry shows: zero
    // would come back as 7.
    EXPECT_EQ(d.getInt("zero", 7), 0);
    EXPECT_EQ(d.getInt("least"), INT32_MIN);
    EXPECT_FALSE(d.getBool("off", true));
    EXPECT_EQ(d.getText(odd), odd);
    EXPECT_EQ(d.getText("empty", "absent"), "");
    for (int i = 0; i < 7; ++i) {
        const float kept = d.getFloat("float" + std::to_string(i), 5);
        // Bytes are compared because == takes -0.f for 0.f and would hide a lost sign.
        EXPECT_EQ(std::memcmp(&kept, &floats[i], sizeof kept), 0) << floats[i];
    }
    EXPECT_EQ(d.getInt("gone", 7), 7);
    EXPECT_TRUE(d.getBool("gone", true));
    EXPECT_EQ(d.getFloat("gone", 1.5f), 1.5f);
}

TEST(UserDefaults, WriteOverNothingThatTheyCouldNotRead) {
    const std::string file = "test/damaged.txt", aside = file + ".damaged";
    // The second line lacks its equals sign and the last its line break, so it may be cut short.
    // Both are left out of the new file and survive in the copy aside.
    const std::string damaged = "sound=1\nmusic0\nspeed=1.5\nname=Zhang";
    ASSERT_TRUE(files::write(file, damaged));
    UserDefaults(file).save();
    EXPECT_EQ(onDisk(aside), damaged);
    EXPECT_EQ(onDisk(file), "sound=1\nspeed=1.5\n");

    std::filesystem::remove(files::writablePath() + aside);
    std::filesystem::remove(files::writablePath() + file);
    // A directory in the file's place can't be read as settings either, and has to be moved aside
    // whole before the save.
    std::filesystem::create_directories(files::writablePath() + file);
    UserDefaults d(file);
    d.setInt("sound", 0);
    d.save();
    EXPECT_TRUE(std::filesystem::is_directory(files::writablePath() + aside));
    EXPECT_EQ(onDisk(file), "sound=0\n");
}

TEST(Files, AreWholeWhenTwoGamesWriteThem) {
    const auto write = [](char letter) {
        bool good = true;
        for (int i = 0; i < 40; ++i) good &= files::write("test/shared.txt", std::string(50000, letter));
        return good;
    };
    ASSERT_TRUE(write('a'));
    const pid_t other = fork();
    // _exit ends the child here, without running the remaining tests or the exit handlers a second
    // time. Its result reaches the parent as status 0 or 1.
    if (other == 0) _exit(write('b') ? 0 : 1);
    EXPECT_TRUE(write('a'));
    int status = -1;
    waitpid(other, &status, 0);
    EXPECT_EQ(status, 0);
    const std::string last = onDisk("test/shared.txt");
    // Whoever wrote last, the file must be 50000 times one letter. A mixture or a shorter text
    // fails, and an empty one is compared with question marks.
    EXPECT_EQ(last, std::string(50000, last.empty() ? '?' : last[0]));
}

TEST(CredentialStore, LeavesNothingReadable) {
    // Xor with a repeated key undoes itself, so one function serves both directions.
    const auto flip = [](std::string_view text, std::string_view key) {
        std::string flipped(text);
        for (size_t i = 0; i < flipped.size(); ++i) flipped[i] ^= key[i % key.size()];
        return flipped;
    };
    const CredentialStore::Cipher cipher{[=](auto text, auto key) { return "ok" + flip(text, key); },
                                         [=](auto bytes, auto key) -> std::optional<std::string> {
                                             // Bytes without the mark yield no text, which is how
                                             // the store learns that it can't read them.
                                             if (!bytes.starts_with("ok")) return {};
                                             return flip(bytes.substr(2), key);
                                         }};
    EXPECT_TRUE(CredentialStore(cipher).set("zhao", "open sesame"));
    EXPECT_EQ(CredentialStore(cipher).get("zhao"), "open sesame");
    EXPECT_EQ(onDisk("credentials").find("sesame"), std::string::npos);
    EXPECT_EQ(onDisk("credentials").find("zhao"), std::string::npos);
    EXPECT_EQ(onDisk("device.key").size(), 32);
    EXPECT_TRUE(onlyForThePlayer("credentials"));
    EXPECT_TRUE(onlyForThePlayer("device.key"));

    // Unreadable credentials give an empty password, are kept aside, and don't hinder the store
    // from taking new ones.
    ASSERT_TRUE(files::write("credentials", "broken"));
    CredentialStore after(cipher);
    EXPECT_EQ(after.get("zhao"), "");
    EXPECT_EQ(onDisk("credentials.damaged"), "broken");
    EXPECT_TRUE(after.set("zhao", "new"));
    EXPECT_EQ(CredentialStore(cipher).get("zhao"), "new");
}
