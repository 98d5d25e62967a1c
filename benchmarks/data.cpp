#include "platform/core/Describe.h"
#include "platform/data/Json.h"

#include <benchmark/benchmark.h>

namespace
{
	enum class Tier { Bronze, Silver, Gold };

	struct Price
	{
		std::string currency = "coins";
		int amount = 0;
		DESCRIBE(Price, currency, amount)
	};

	struct Item
	{
		std::string _id, name, description;
		Tier tier = Tier::Gold;
		int level = 3;
		float power = 0.35f, curve = 1.25f;
		bool locked = true;
		std::optional<int64_t> expires;
		std::vector<Price> prices{{"coins", 1200}, {"gems", 15}};
		std::vector<std::string> tags{"ball", "new"};
		Vec3 place{0.5f, 1.0f, -20.25f};
		DESCRIBE(Item, _id, name, description, AS_NAME(tier), level, power, curve, locked, expires, prices, tags, place)
	};

	using Catalogue = OrderedMap<std::string, Item>;

	std::string OneMegabyte()
	{
		Catalogue catalogue;
		std::string text;
		for (int i = 0; text.size() < 1'000'000; i += 100)
		{
			for (int j = i; j < i + 100; ++j)
			{
				const std::string id = "item_" + std::to_string(j);
				catalogue[id] = {id, "Ball number " + std::to_string(j), "Bends around every wall and into the upper corner"};
			}
			text = Json::Write(catalogue);
		}
		return text;
	}
}

static void Read1MbOfJsonIntoRecords(benchmark::State& ioState)
{
	const std::string text = OneMegabyte();
	for (auto _ : ioState)
		benchmark::DoNotOptimize(Json::Read<Catalogue>(text));
}
BENCHMARK(Read1MbOfJsonIntoRecords)->Unit(benchmark::kMillisecond);

static void Read1MbOfJsonIntoTree(benchmark::State& ioState)
{
	const std::string text = OneMegabyte();
	for (auto _ : ioState)
		benchmark::DoNotOptimize(Json::Parse(text));
}
BENCHMARK(Read1MbOfJsonIntoTree)->Unit(benchmark::kMillisecond);

static void Write1MbOfJsonFromRecords(benchmark::State& ioState)
{
	const Catalogue catalogue = *Json::Read<Catalogue>(OneMegabyte());
	for (auto _ : ioState)
		benchmark::DoNotOptimize(Json::Write(catalogue));
}
BENCHMARK(Write1MbOfJsonFromRecords)->Unit(benchmark::kMillisecond);
