#include "sound/Recording.h"

#include <cmath>
#include <sndfile.hh>

#include "engine/files/Files.h"
#include "tests/support/EngineTest.h"

// The build's tool that plays content/music/ and content/sounds.txt.
class SoundsTest : public EngineTest {
 protected:
  Sound read(const std::string& score) {
    addFile("music/piece.txt", score);
    return readSounds(Files::packageFolder()).at(0);
  }
};

TEST_F(SoundsTest, PartsPlayWhatIsWritten) {
  const Sound piece = read(R"(
tempo 60
beats 4
breath 1
step = | C4 . - Eb4 |

[The harp repeats its bar, and the last one is slower]
flute  mf  step' | F#4+A4 |
harp   p   | A2 |
)");
  std::string notes;
  for (const Note& note : piece.notes) {
    std::ostringstream text;
    text << note.instrument << " " << note.key << " " << note.start << "-" << note.start + note.length
         << "\n";
    notes += text.str();
  }
  EXPECT_EQ(notes,
            "flute 72 0-2\n"
            "flute 75 3-4\n"
            "flute 66 4-9\n"
            "flute 69 4-9\n"
            "harp 45 0-4\n"
            "harp 45 4-9\n");
  EXPECT_EQ(piece.seconds, 9);
}

TEST_F(SoundsTest, AMistakeIsNamed) {
  const std::pair<std::string, std::string> mistakes[] = {
      {"flute mf | C4 H4 |", "piece.txt: no note: H4"},
      {"tempo fast\nflute mf | C4 |", "piece.txt: expected a number above 0: tempo fast"},
      {"[Two]\nflute mf | C4 | D4 | E4 |\nharp p | C3 | D3 |", "piece.txt: [Two] harp has 2 bars of 3"},
      {"# Silence", "piece.txt: nothing to play"},
  };
  for (const auto& [score, message] : mistakes) {
    try {
      read(score);
      ADD_FAILURE() << "Nothing is wrong with " << score;
    } catch (const std::exception& error) {
      EXPECT_THAT(error.what(), testing::HasSubstr(message));
    }
  }
}

TEST_F(SoundsTest, TheEndOfAPieceRingsOnInItsStart) {
  const Sound piece = read("tempo 120\nharp mf | - C3 E3 G3 |");
  const std::string path = Files::writableFolder() + "piece.mp3";
  record(piece, path);

  SndfileHandle file(path);
  ASSERT_EQ(file.frames(), 2 * 44100);
  std::vector<float> samples(size_t(file.frames() * 2));
  file.read(samples.data(), file.frames() * 2);
  EXPECT_NEAR(samples[0], 0, 0.01) << "a click at the start";
  EXPECT_NEAR(samples[samples.size() - 2], samples[0], 0.01) << "a click when it starts again";
  float loudest = 0;
  for (size_t i = 0; i < 4410; ++i) loudest = std::max(loudest, std::abs(samples[i]));
  EXPECT_GT(loudest, 0.02) << "a gap before it starts again";
}
