/*
 * Writes and reads structs whose members are listed in RECORD, and checks the text's form, the
 * treatment of missing or unknown members and the messages for bad input. Bag covers the kinds of
 * member: plain values, an enum, a vector, lists, maps and optional records. Messages are gathered
 * in log, where an empty string means that nothing was reported.
 */
#include "engine/data/record.h"

#include <gtest/gtest.h>

#include <map>

namespace {
enum class Kind { Plain, Golden };

struct Item {
  // Not zero, so a member that was left alone can be told from one that was cleared.
  int id = 7;
  std::string name;
  // The order given here is the order in the written text.
  RECORD(id, name)
};

struct Bag {
  bool open = true;
  float weight = 0.1f;
  Kind kind = Kind::Golden;
  Vec2 place{1, 2.5f};
  std::vector<Item> items;
  std::map<int, float> prices;
  std::optional<Item> best;
  RECORD(open, weight, kind, place, items, prices, best)
};

class RecordTest : public testing::Test {
 protected:
  void SetUp() override {
    SetLogListener([this](LogLevel, std::string_view line) { log += line; });
  }
  void TearDown() override { SetLogListener({}); }
  std::string log;
};
}  // namespace

TEST_F(RecordTest, WritesInDeclaredOrderAndReadsBack) {
  Bag bag;
  bag.items = {{3, "key"}};
  bag.prices = {{4, 1.3f}};
  const std::string text = RecordText(bag);
  EXPECT_EQ(text, R"({"open":true,"weight":0.1,"kind":1,"place":[1,2.5],"items":[{"id":3,"name":"key"}],)"
                  R"("prices":{"4":1.3},"best":null})");
  // The structs have no comparison of their own, so the round trip is judged by writing the result
  // again.
  EXPECT_EQ(RecordText(ParseRecord<Bag>(text, "bag").value()), text);
}

TEST_F(RecordTest, MissingMembersKeepTheirValueAndUnknownOnesAreIgnored) {
  // Three cases at once: an unknown member is ignored, a null leaves the weight at 0.1, and an
  // enum may be given by name although it is written as a number.
  auto bag = ParseRecord<Bag>(R"({"items": [{"colour": 1}], "weight": null, "kind": "Golden"})", "bag");
  ASSERT_TRUE(bag);
  EXPECT_EQ(bag->items.at(0).id, 7);
  EXPECT_EQ(bag->weight, 0.1f);
  EXPECT_FALSE(bag->best);
  EXPECT_EQ(log, "");
}

TEST_F(RecordTest, NoRecordIsNotAnEmptyRecord) {
  // Empty text and null give no record and no message, while {} gives one with its initial values.
  EXPECT_FALSE(ParseRecord<Bag>("", "bag"));
  EXPECT_FALSE(ParseRecord<Bag>("null", "bag"));
  EXPECT_TRUE(ParseRecord<Bag>("{}", "bag"));
  EXPECT_EQ(log, "");
}

TEST_F(RecordTest, DamageNamesItsPlace) {
  // Nesting this deep would exhaust the stack of a reader that calls itself for each level without
  // a limit.
  const std::string deep = std::string(100'000, '[') + std::string(100'000, ']');
  // Each text stands beside what the message must contain. Places count from zero, so items/1/id
  // is the second item, and 3000000000 fails because a 32-bit int ends at 2147483647.
  const std::pair<const char*, const char*> cases[] = {
      {R"({"items": [{}, {"id": "x"}]})", "items/1/id"},
      {R"({"items": [{"id": 3000000000}]})", "items/0/id"},
      {R"({"prices": {"four": 1}})", "prices/four"},
      {R"({"kind": "Silver"})", "kind - no such name"},
      {R"({"place": [1]})", "place"},
      {R"({"best": [)", "line 1"},
      {R"([1, 2])", "an object is needed"},
      {deep.c_str(), "nested too deeply"},
  };
  for (auto [text, place] : cases) {
    // Otherwise the message of an earlier case could satisfy this one.
    log.clear();
    EXPECT_FALSE(ParseRecord<Bag>(text, "the bag")) << text;
    EXPECT_NE(log.find("the bag"), std::string::npos) << log;
    EXPECT_NE(log.find(place), std::string::npos) << log;
  }
}
