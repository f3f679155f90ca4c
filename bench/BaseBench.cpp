// What the base costs where it is used most: each call, walk and look-up of the client goes through it.
#include <benchmark/benchmark.h>

#include "engine/base/Callback.h"
#include "engine/base/Map.h"

namespace {

// Times the smallest steps of the base by themselves: a call, a walk over a list and a look-up.
// What they work on is built before the loop, so its making is not counted.
constexpr int kMany = 1000;

struct Counter : Shared {
  int count = 0;
  void Add(int number) { count += number; }
};

void CallThroughRef(benchmark::State& state) {
  Ref<Counter> counter = New<Counter>();
  for (auto _ : state) counter->Add(1);
}
BENCHMARK(CallThroughRef);

void CallThroughCallback(benchmark::State& state) {
  Callback<int> add = {New<Counter>(), &Counter::Add};
  for (auto _ : state) add(1);
}
BENCHMARK(CallThroughCallback);

void WalkList(benchmark::State& state) {
  List<Ref<Counter>> list = List<Ref<Counter>>::New();
  for (int i = 0; i < kMany; ++i) list.Add(New<Counter>());
  for (auto _ : state) {
    for (auto counter : list) counter->Add(1);
  }
  // Makes the rate one of elements, not of whole walks.
  state.SetItemsProcessed(state.iterations() * kMany);
}
BENCHMARK(WalkList);

void FindInMap(benchmark::State& state) {
  Map<int, int> map = Map<int, int>::New();
  for (int i = 0; i < kMany; ++i) map.Add(i * 7, i);
  int key = 0;
  // The keys are the multiples of 7 from 0 to 6993, and after 6993 comes 7000 % 7000 = 0, so each
  // look-up finds something.
  for (auto _ : state) benchmark::DoNotOptimize(map.Find(key = (key + 7) % (7 * kMany)));
}
BENCHMARK(FindInMap);

}  // namespace
