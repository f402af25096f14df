#include <gtest/gtest.h>

#include "sounds/Recording.h"
#include "sounds/Score.h"

using namespace ContentBuilder;

TEST(Score, AnAccompanimentFollowsTheChordsInItsRegister) {
  const Score score{.bar = 2, .chords = "C Am7,F"};
  const auto played = ReadNotes({.notes = "R/1 1+2+3 |", .times = 2, .lowest = "G3"}, score);
  const auto expected = ReadNotes({.notes = "C4/1 G3+C4+E4 | A3 A3+C4+F4"}, score);
  ASSERT_EQ(played.size(), expected.size());
  for (size_t i = 0; i < played.size(); ++i) {
    EXPECT_DOUBLE_EQ(played[i].frequency, expected[i].frequency) << i;
    EXPECT_DOUBLE_EQ(played[i].start, expected[i].start) << i;
  }
}

TEST(Score, AHeldNoteFollowsTheChords) {
  const auto played = ReadNotes({.notes = "1+3/2", .lowest = "G3"}, {.bar = 2, .chords = "Am,F"});
  const auto expected = ReadNotes({.notes = "A3/2"}, {.bar = 2});
  const auto moving = ReadNotes({.notes = "E4/1 F4"}, {.bar = 2});
  ASSERT_EQ(played.size(), 3);
  for (size_t i = 0; i < 3; ++i) {
    const Note& note = i == 0 ? expected[0] : moving[i - 1];
    EXPECT_DOUBLE_EQ(played[i].frequency, note.frequency) << i;
    EXPECT_DOUBLE_EQ(played[i].start, note.start) << i;
    EXPECT_DOUBLE_EQ(played[i].length, note.length) << i;
  }
}

TEST(Score, PhrasesDynamicsAndTheSlowerEndAreApplied) {
  const auto played =
      ReadNotes({.notes = "{call} | {call}"},
                {.bar = 2, .phrases = {{"call", "C4/1 D4"}}, .dynamics = {{0, 0.5}, {4, 1}}, .slowsFrom = 2});
  ASSERT_EQ(played.size(), 4);
  EXPECT_EQ(played[0].frequency, played[2].frequency);
  EXPECT_DOUBLE_EQ(played[2].level, 0.75);
  EXPECT_DOUBLE_EQ(played[1].start, 1);
  EXPECT_GT(played[3].length, played[2].length);
}

TEST(Score, NotesAreDelayedWithinAPhraseAndInTimeAtItsEnd) {
  const auto played = ReadNotes({.notes = "C4/4 C4 C4 C4 | C4"}, {.bar = 4, .feel = 1});
  const double late = 0.02;  // the random delay of a note in seconds, at most
  EXPECT_GT(played[1].start, 4 + 3 * late);
  EXPECT_LT(played[3].start, 12 - late);
  EXPECT_NEAR(played[4].start, 16, late);
}

TEST(Instrument, AShakerNeverSoundsTheSameTwice) {
  Recording recording;
  const Note beat{.length = 0.1, .frequency = 440};
  Note next = beat;
  next.start = 1;
  Play({{.wave = Wave::Noise, .decay = 0.1}}, {beat, next}, recording);
  const auto& samples = recording.Samples();
  int same = 0;
  for (size_t i = 100; i < 1100; ++i) same += samples[i].left == samples[i + samplesPerSecond].left;
  EXPECT_LT(same, 10);
}

TEST(Score, MistakesInNotesAreErrors) {
  EXPECT_ANY_THROW(ReadNotes({.notes = "C4/1 D4 E4 | F4"}, {.bar = 4}));
  EXPECT_ANY_THROW(ReadNotes({.notes = "R"}, {.chords = "Cmol"}));
  EXPECT_ANY_THROW(ReadNotes({.notes = "R"}, {}));
  EXPECT_ANY_THROW(ReadNotes({.notes = "{coda}"}, {}));
}
