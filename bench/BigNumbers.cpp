/*
 * Times the sums and products of numbers kept as decimal text, at 8, 100 and 50,000 digits, next
 * to the same work done by GMP. The operands are made before each loop, so only the operation is
 * measured, and DoNotOptimize keeps the compiler from dropping results that nobody reads. The GMP
 * side goes through exactly(), which pays for parsing both texts and printing the result. Only
 * wholeNumber starts from a double instead of a text.
 */
#include <benchmark/benchmark.h>
#include <gmp.h>

#include "game/core/TovUtils.h"

// The game's big numbers against exact arithmetic, which has to convert from and to text.
namespace {

// Repeats the digits 1 to 9, so number(11) is "12345678912". Without a leading zero the length is
// exactly what was asked for.
std::string number(size_t digits) {
  std::string text;
  for (size_t i = 0; i < digits; ++i) text += static_cast<char>('1' + i % 9);
  return text;
}

// As a percentage this is one and a half times the number, once two digits are dropped.
const std::string factor = "150";

void add(benchmark::State& state) {
  const std::string a = number(state.range(0));
  const std::string b = number(state.range(0));
  for (auto _ : state) benchmark::DoNotOptimize(TovUtils::bigAddNum(a, b));
}

// One operand stays at 8 digits while the other grows, so at length 8 this is the same work as
// add.
void addToLonger(benchmark::State& state) {
  const std::string a = number(8);
  const std::string b = number(state.range(0));
  for (auto _ : state) benchmark::DoNotOptimize(TovUtils::bigAddNum(a, b));
}

// The sum is moved in and assigned back, so its buffer can be used again. It is a running total
// and slowly gains digits: 12345678 passes eight digits with the eighth addition.
void addReusing(benchmark::State& state) {
  std::string sum = number(state.range(0));
  const std::string b = number(state.range(0));
  for (auto _ : state) benchmark::DoNotOptimize(sum = TovUtils::bigAddNum(std::move(sum), b));
}

void multiply(benchmark::State& state) {
  const std::string a = number(state.range(0));
  for (auto _ : state) benchmark::DoNotOptimize(TovUtils::bigMulNum(a, factor));
}

// Multiplying by 150 and dropping two digits takes 150 percent: 200 becomes 30000, then 300.
void percentage(benchmark::State& state) {
  const std::string a = number(state.range(0));
  for (auto _ : state) benchmark::DoNotOptimize(TovUtils::dropDigits(TovUtils::bigMulNum(a, factor), 2));
}

// Takes the texts of both operands and gives the text of the result, as the game's operations do.
template <class Operation>
std::string exactly(const std::string& a, const std::string& b, Operation operation) {
  mpz_t first, second;
  mpz_init_set_str(first, a.c_str(), 10);
  mpz_init_set_str(second, b.c_str(), 10);
  operation(first, first, second);
  // The size leaves out a sign and the closing zero, hence the two extra characters. It can also
  // be one too high, so the text is cut at the first zero character.
  std::string text(mpz_sizeinbase(first, 10) + 2, '\0');
  mpz_get_str(text.data(), 10, first);
  text.resize(text.find('\0'));
  // The list of numbers to free has to end with a null pointer.
  mpz_clears(first, second, nullptr);
  return text;
}

void addExactly(benchmark::State& state) {
  const std::string a = number(state.range(0));
  const std::string b = number(state.range(0));
  for (auto _ : state) benchmark::DoNotOptimize(exactly(a, b, mpz_add));
}

void multiplyExactly(benchmark::State& state) {
  const std::string a = number(state.range(0));
  for (auto _ : state) benchmark::DoNotOptimize(exactly(a, factor, mpz_mul));
}

// The argument only chooses the value: 8 takes one with eight whole digits and a fraction, any
// other the one of 101 digits.
void wholeNumber(benchmark::State& state) {
  const double value = state.range(0) == 8 ? 12345678.4 : 1.2345e100;
  for (auto _ : state) benchmark::DoNotOptimize(TovUtils::doubleToString(value));
}

void lengths(benchmark::internal::Benchmark* benchmark) {
  benchmark->Arg(8)->Arg(100)->Arg(50'000);
}

BENCHMARK(add)->Apply(lengths);
BENCHMARK(addToLonger)->Apply(lengths);
BENCHMARK(addReusing)->Apply(lengths);
BENCHMARK(addExactly)->Apply(lengths);
BENCHMARK(multiply)->Apply(lengths);
BENCHMARK(percentage)->Apply(lengths);
BENCHMARK(multiplyExactly)->Apply(lengths);
BENCHMARK(wholeNumber)->Arg(8)->Arg(100);

}  // namespace
