/*
 * Checks how written music becomes timed notes, and how an instrument turns equal notes into
 * sound. The chord tests take their expected values from ReadNotes too, by writing the same music
 * with plain note names, so they need no table of frequencies. In these scores a beat lasts one
 * second until a slowdown begins. Sizes are asserted before notes are compared by index, because a
 * missing note would otherwise be read past the end.
 */
#include <gtest/gtest.h>

#include "sounds/Recording.h"
#include "sounds/Score.h"

using namespace ContentBuilder;

// The chord C fills the first bar, and the comma gives Am7 and F one beat each. Counted up from
// G3, C offers G3, C4 and E4, so R becomes C4 and 1+2+3 becomes G3+C4+E4. In the repeat, R falls
// on Am7 as A3, and 1+2+3 falls on F as A3+C4+F4.
TEST(Score, ChordToneSymbolsBecomeNotesOfTheCurrentChord) {
  const Score score{.bar = 2, .chords = "C Am7,F"};
  const Part symbols{.notes = "R/1 1+2+3 |", .times = 2, .lowest = "G3"};
  const Part sameNotesByName{.notes = "C4/1 G3+C4+E4 | A3 A3+C4+F4"};
  const auto played = ReadNotes(symbols, score), expected = ReadNotes(sameNotesByName, score);
  ASSERT_EQ(played.size(), expected.size());
  for (size_t i = 0; i < played.size(); ++i) {
    EXPECT_DOUBLE_EQ(played[i].frequency, expected[i].frequency) << i;
    EXPECT_DOUBLE_EQ(played[i].start, expected[i].start) << i;
  }
}

TEST(Score, AHeldChordToneChangesItsPitchOnlyIfTheNewChordLacksIt) {
  // From G3 upwards, tones 1 and 3 are A3 and E4 in Am, but A3 and F4 in F. So A3 stays one note
  // of two beats, while E4 gives way to F4 after one.
  const auto played = ReadNotes({.notes = "1+3/2", .lowest = "G3"}, {.bar = 2, .chords = "Am,F"});
  const auto heldNote = ReadNotes({.notes = "A3/2"}, {.bar = 2});
  const auto changingNote = ReadNotes({.notes = "E4/1 F4"}, {.bar = 2});
  const std::vector<Note> expected{heldNote[0], changingNote[0], changingNote[1]};
  ASSERT_EQ(played.size(), expected.size());
  for (size_t i = 0; i < expected.size(); ++i) {
    EXPECT_DOUBLE_EQ(played[i].frequency, expected[i].frequency) << i;
    EXPECT_DOUBLE_EQ(played[i].start, expected[i].start) << i;
    EXPECT_DOUBLE_EQ(played[i].length, expected[i].length) << i;
  }
}

TEST(Score, PhrasesDynamicsAndTheSlowerEndAreApplied) {
  const Score score{.bar = 2,
                    .phrases = {{"call", "C4/1 D4"}},
                    .dynamics = {{0, 0.5}, {4, 1}},  // loudness 0.5 at beat 0, and 1 at beat 4
                    .slowsFrom = 2};
  const auto played = ReadNotes({.notes = "{call} | {call}"}, score);
  ASSERT_EQ(played.size(), 4);
  EXPECT_EQ(played[0].frequency, played[2].frequency);
  // Halfway between the two marks: 0.5 + (1 - 0.5) * 2 / 4 = 0.75.
  EXPECT_DOUBLE_EQ(played[2].level, 0.75) << "at beat 2";
  EXPECT_DOUBLE_EQ(played[1].start, 1);
  EXPECT_GT(played[3].length, played[2].length);
}

TEST(Score, NotesAreDelayedWithinAPhraseAndInTimeAtItsEnd) {
  const auto played = ReadNotes({.notes = "C4/4 C4 C4 C4 | C4"}, {.bar = 4, .feel = 1});
  const double late = 0.02;  // upper limit for the random delay of a note, in seconds
  // The shift of more than 0.06 is beyond what the random delay could cause alone.
  EXPECT_GT(played[1].start, 4 + 3 * late);
  EXPECT_LT(played[3].start, 12 - late);
  EXPECT_NEAR(played[4].start, 16, late);
}

TEST(Instrument, EqualNotesOfAShakerSoundDifferent) {
  const Instrument shaker{{.wave = Wave::Noise, .decay = 0.1}};
  const Note firstNote{.start = 0, .length = 0.1, .frequency = 440};
  const Note secondNote{.start = 1, .length = 0.1, .frequency = 440};
  Recording recording;
  Play(shaker, {firstNote, secondNote}, recording);
  const auto& samples = recording.Samples();
  int equalSamples = 0;
  for (size_t i = 100; i < 1100; ++i) equalSamples += samples[i].left == samples[i + samplesPerSecond].left;
  EXPECT_LT(equalSamples, 10);
}

TEST(Score, MistakesInNotesAreErrors) {
  // In turn: a bar line after three of four beats, an unknown chord name, a chord tone without
  // chords, and an undefined phrase.
  EXPECT_ANY_THROW(ReadNotes({.notes = "C4/1 D4 E4 | F4"}, {.bar = 4}));
  EXPECT_ANY_THROW(ReadNotes({.notes = "R"}, {.chords = "Cmol"}));
  EXPECT_ANY_THROW(ReadNotes({.notes = "R"}, {}));
  EXPECT_ANY_THROW(ReadNotes({.notes = "{coda}"}, {}));
}
