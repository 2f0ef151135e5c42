/*
 * Computes short sounds and writes them as wave files with one channel of 16 bits. compose picks
 * the layers for a kind; note, noise and rush add theirs into the one list of samples of a Sound,
 * which grows when a layer reaches past its end, so layers mix where they overlap. Random values
 * come from one generator with the caller's seed. Their order matters: a draw put in or taken out
 * changes the ones after it.
 */
#include "tools/pack/Sounds.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <numbers>
#include <random>
#include <stdexcept>
#include <vector>

namespace {

constexpr int rate = 22050;

struct Sound {
    // Sums of layers may leave the range from -1 to 1; writeSound cuts them off.
    std::vector<float> samples;

    // Begins at a time, with the shape of a plucked string; `slide` is how much higher it ends, as a factor.
    void note(float start, float length, float pitch, float loudness, float slide = 1) {
        const size_t first = size_t(start * rate), count = size_t(length * rate);
        // Only ever grows, and new samples are zero, so earlier layers stay as they are.
        if (samples.size() < first + count) samples.resize(first + count);
        float phase = 0;
        for (size_t i = 0; i < count; ++i) {
            // Rises over the first 60 samples, about 3 ms, since a sudden start would crack. Then
            // it falls with the square: halfway through, a quarter is left.
            const float done = float(i) / float(count), fade = std::min(1.f, float(i) / 60) * std::pow(1 - done, 2.f);
            // The phase is summed up step by step because the pitch changes on the way; with a
            // slide of 0.5 it has come down to 0.71 of its start at half time.
            phase += pitch * std::pow(slide, done) * 2 * std::numbers::pi_v<float> / rate;
            samples[first + i] += loudness * fade * (std::sin(phase) + 0.4f * std::sin(2 * phase) + 0.15f * std::sin(3 * phase));
        }
    }
    void noise(float length, float loudness, std::minstd_rand& random) {
        samples.resize(std::max(samples.size(), size_t(length * rate)));
        float smooth = 0;
        for (size_t i = 0; i < size_t(length * rate); ++i) {
            const float fade = std::pow(1 - float(i) / (length * rate), 3.f);
            // Goes 0.4 of the way to each new random value between -1 and 1, which takes the
            // sharpest hiss away.
            smooth += (float(random()) / float(random.max()) * 2 - 1 - smooth) * 0.4f;
            samples[i] += loudness * fade * smooth;
        }
    }
    // Air that swells and fades, and goes from one brightness (0 to 1) to another.
    void rush(float start, float length, float from, float to, std::minstd_rand& random) {
        const size_t first = size_t(start * rate), count = size_t(length * rate);
        samples.resize(std::max(samples.size(), first + count));
        float smooth = 0;
        for (size_t i = 0; i < count; ++i) {
            const float done = float(i) / float(count), bright = from + (to - from) * done;
            smooth += (float(random()) / float(random.max()) * 2 - 1 - smooth) * bright;
            // The root puts the peak at a quarter of the length, where sin(0.5 pi) is 1. Dull
            // noise is also weaker, so it is divided by the root of its brightness, which
            // therefore has to stay above 0.
            samples[first + i] += 0.25f * std::sin(std::sqrt(done) * std::numbers::pi_v<float>) * smooth / std::sqrt(bright);
        }
    }
};

float pitchOf(int step) {    // of the five-note scale that Chinese tunes use
    constexpr int half[] = {0, 2, 4, 7, 9};
    // The 50 keeps % and / from meeting negative numbers, down to step -50. Step 0 is 220 Hz and
    // step 5 is 440; step -1 gives 9 half tones less an octave, so 185.
    return 220 * std::pow(2.f, float(half[(step + 50) % 5] + 12 * ((step + 50) / 5 - 10)) / 12);
}

Sound compose(const std::string& kind, uint64_t seed) {
    // With the lowest bit set, seeds 6 and 7 sound the same; only the lower 32 bits count.
    std::minstd_rand random(uint32_t(seed | 1));
    const auto draw = [&](int n) { return int(random() >> 8) % n; };
    Sound sound;
    if (kind == "tune") {
        constexpr float beat = 0.3f;
        for (int i = 0, step = 5; i < 48; ++i) {
            // Wanders by at most two steps a beat and stays between 2 and 12.
            step = std::clamp(step + draw(5) - 2, 2, 12);
            // The bass takes the melody's note into the octave below 220 Hz: steps 2, 7 and 12 all
            // become -3.
            if (i % 4 == 0) sound.note(float(i) * beat, 4 * beat, pitchOf(step % 5 - 5), 0.3f);
            if (i % 4 == 0 || draw(4)) sound.note(float(i) * beat, 3 * beat, pitchOf(step), 0.22f);
        }
        // So that it repeats in time, and without a break: the last notes fade out over the first.
        const size_t length = size_t(48 * beat * rate);
        // A note on the last beat lasts three beats, so up to two of them hang over the end and
        // are added to the beginning.
        for (size_t i = length; i < sound.samples.size(); ++i) sound.samples[i - length] += sound.samples[i];
        sound.samples.resize(length);
    } else if (kind == "click") {
        sound.note(0, 0.06f, 900, 0.4f, 0.6f);
    } else if (kind == "blow") {
        sound.noise(0.25f, 0.9f, random);
        sound.note(0, 0.2f, float(110 + draw(60)), 0.5f, 0.5f);
    } else if (kind == "bow") {    // the string, and the arrow leaving
        sound.note(0, 0.22f, float(190 + draw(40)), 0.45f, 0.8f);
        sound.rush(0.03f, 0.25f, 0.9f, 0.25f, random);
    } else if (kind == "blade") {    // the swing, and steel that rings on
        sound.rush(0, 0.12f, 0.15f, 0.9f, random);
        const float pitch = float(1500 + draw(300));
        // The factors aren't whole numbers, which sounds like metal, and the higher tones die
        // sooner.
        for (const float overtone : {1.f, 1.47f, 2.09f}) sound.note(0.07f, 0.4f / overtone, pitch * overtone, 0.13f);
    } else if (kind == "spell") {
        sound.note(0, 0.35f, float(300 + draw(120)), 0.25f, 3);
        for (int i = 0; i < 5; ++i) sound.note(0.1f + float(i) * 0.045f, 0.3f, pitchOf(12 + draw(6)), 0.1f);
    } else if (kind == "thunder") {
        sound.noise(0.2f, 0.8f, random);
        sound.rush(0, 1.1f, 0.12f, 0.01f, random);
        sound.note(0, 0.7f, 70, 0.4f, 0.6f);
    } else if (kind == "gallop") {    // of one horse, as long as it is repeated
        for (const float hoof : {0.f, 0.11f, 0.22f}) {
            sound.note(hoof, 0.09f, float(240 + draw(60)), 0.45f, 0.5f);
            sound.rush(hoof, 0.06f, 0.5f, 0.2f, random);
        }
        // The last hoof is over at 0.31 s; the silence up to 0.44 s is the pause before the next
        // stride.
        sound.samples.resize(size_t(0.44f * rate));
    } else if (kind == "cast") {
        for (int i = 0; i < 4; ++i) sound.note(float(i) * 0.07f, 0.5f, pitchOf(6 + i + draw(2)), 0.25f, 1.05f);
    } else if (kind == "voice") {
        // The condition draws anew before each turn, but it can only matter at i = 2: there are
        // two or three syllables.
        for (int i = 0; i < 2 + draw(2); ++i)
            sound.note(float(i) * 0.14f, 0.16f, float(170 + draw(160)), 0.4f, 0.8f + 0.1f * float(draw(5)));
    } else if (kind == "win" || kind == "lose") {
        for (int i = 0; i < 6; ++i) sound.note(float(i) * 0.13f, 0.7f, pitchOf(kind == "win" ? 4 + i : 6 - i), 0.25f);
    } else {
        throw std::runtime_error("no kind of sound is called " + kind);
    }
    return sound;
}

}    // namespace

void writeSound(const std::string& kind, uint64_t seed, const std::filesystem::path& path) {
    const Sound sound = compose(kind, seed);
    std::ofstream out(path, std::ios::binary);
    const auto number = [&](uint32_t value, int bytes) {
        // The lowest byte first, as wave files want it.
        for (; bytes > 0; --bytes, value >>= 8) out.put(char(value));
    };
    const uint32_t size = uint32_t(sound.samples.size() * 2);
    // 36 is what the header still holds after this number; the samples follow it.
    out << "RIFF", number(36 + size, 4), out << "WAVEfmt ";
    number(16, 4), number(1, 2), number(1, 2), number(rate, 4), number(rate * 2, 4), number(2, 2), number(16, 2);
    out << "data", number(size, 4);
    // Goes through int because a negative float can't be turned into an unsigned number; the lower
    // two bytes are then the signed sample.
    for (const float sample : sound.samples) number(uint32_t(int(std::clamp(sample, -1.f, 1.f) * 32000)), 2);
}
