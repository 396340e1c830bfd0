/*
 * Checks the two digests against well-known test values, and that a bundle survives the way into
 * bytes and back while damaged bytes are refused.
 */
#include "engine/data/bundle.h"

#include <gtest/gtest.h>

#include "engine/data/digest.h"

TEST(Digest, KnownValues) {
  EXPECT_EQ(Crc32("123456789"), 0xcbf43926u);
  EXPECT_EQ(fmt::format("{:02X}", fmt::join(Md5("abc"), "")), "900150983CD24FB0D6963F7D28E17F72");
}

TEST(Bundle, GivesBackItsFilesAndNoticesDamage) {
  // The length is given because the text begins with a zero byte, at which a plain literal would
  // end.
  const Bundle files = {{"level-1", std::string("\0\xff{}", 4)}, {"empty", ""}};
  std::string bytes = WriteBundle(files);
  const std::uint32_t crc = Crc32(bytes);
  EXPECT_EQ(ReadBundle(bytes, crc), files);
  EXPECT_EQ(ReadBundle(bytes), files);
  EXPECT_FALSE(ReadBundle(bytes, crc + 1));
  // Every shorter piece, down to none at all, must be refused even without a checksum to compare.
  for (std::size_t size = 0; size < bytes.size(); size++) EXPECT_FALSE(ReadBundle(bytes.substr(0, size))) << size;
}
