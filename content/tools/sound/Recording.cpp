/*
 * Plays a sound's notes through the orchestra, brings the samples to the loudness that the sound
 * asks for and writes them as Ogg Vorbis. Samples lie left and right in turn all the way. A short
 * sound loses its faint tail before it is measured; a loop keeps its full length, because its end
 * must run on into its start.
 */
#include "Recording.h"

#include <ebur128.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <sndfile.hh>
#include <stdexcept>

#include "Orchestra.h"

namespace {

constexpr int channels = 2;

// In LUFS: that of the whole piece, or of a short sound's loudest moment.
double loudnessOf(const std::vector<float>& samples, bool whole) {
  const auto free = [](ebur128_state* state) { ebur128_destroy(&state); };
  const std::unique_ptr<ebur128_state, decltype(free)> meter(
      ebur128_init(channels, orchestra::rate, EBUR128_MODE_I), free);
  if (!meter) throw std::runtime_error("no memory");
  // 4410 frames of two channels, 8820 floats: the meter is read every tenth of a second, so a
  // brief peak isn't missed.
  constexpr size_t step = orchestra::rate / 10 * channels;
  double loudness = -HUGE_VAL, moment = 0;
  for (size_t i = 0; i + step <= samples.size(); i += step) {
    ebur128_add_frames_float(meter.get(), &samples[i], step / channels);
    ebur128_loudness_momentary(meter.get(), &moment);
    loudness = std::max(loudness, moment);
  }
  // Replaces the loudest moment found above.
  if (whole) ebur128_loudness_global(meter.get(), &loudness);
  // Silence measures as minus infinity. Stopping here also keeps record() from dividing by a peak
  // of 0.
  if (!std::isfinite(loudness)) throw std::runtime_error("nothing to hear");
  return loudness;
}

// Ends where the sound has all but died away, and fades out there.
void cutTail(std::vector<float>& samples, float loudest) {
  size_t length = samples.size();
  while (length > 0 && std::abs(samples[length - 1]) < loudest / 200) --length;
  // Back to whole frames: if 7 floats are left, 6 stay, so left and right don't get swapped.
  samples.resize(length / channels * channels);
  const size_t fade = std::min(samples.size(), size_t(orchestra::rate / 20 * channels));
  for (size_t i = 0; i < fade; ++i) samples[samples.size() - 1 - i] *= float(i) / float(fade);
}

}  // namespace

void record(const Sound& sound, const std::filesystem::path& target) {
  std::vector<float> samples = orchestra::play(sound);
  float loudest = 0;
  for (const float sample : samples) loudest = std::max(loudest, std::abs(sample));
  if (!sound.loops) cutTail(samples, loudest);
  const double missing = sound.loudness - loudnessOf(samples, sound.loops);
  // 6 dB too quiet gives a factor of about 2, but a peak of 0.5 allows only 1.8: no sample passes
  // 0.9, even if the sound then stays quieter than asked.
  const float change = std::min(float(std::pow(10, missing / 20)), 0.9f / loudest);
  for (float& sample : samples) sample *= change;

  SndfileHandle file(target.string(), SFM_WRITE, SF_FORMAT_OGG | SF_FORMAT_VORBIS, channels, orchestra::rate);
  // Has to be set before the first samples are written.
  double quality = 0.5;
  file.command(SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof(quality));
  // The packer takes no more at once.
  constexpr size_t most = 4096 * channels;
  for (size_t i = 0; i < samples.size(); i += most) {
    const sf_count_t count = sf_count_t(std::min(most, samples.size() - i));
    if (file.write(&samples[i], count) != count) throw std::runtime_error("can't write " + target.string());
  }
}
