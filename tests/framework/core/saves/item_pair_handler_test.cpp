/*
 * Checks that item counts survive a trip through JSON and that changes mark the file they belong
 * to as dirty.
 */
#include "framework/core/saves/item_pair_handler.h"

#include <gtest/gtest.h>

#include "engine/storage/field_reader.h"
#include "engine/storage/field_writer.h"

using namespace Tovin;

TEST(ItemPairHandler, CountsAndIsStoredWithItsFile) {
    DataDirtyRecorder file;
    ItemPairHandler items;
    items.SetDirtyRecorder(&file);
    EXPECT_EQ(items.GetItemCount(7), 0);
    // Asking for an unknown item neither creates a pair nor marks the file.
    EXPECT_FALSE(items.GetItemPair(7) || file.GetIsDirty());
    items.AddItemCount(7, 3);
    items.AddItemCount(8, 1);
    EXPECT_EQ(items.AddItemPair(7).GetItemCount(), 3) << "it is there already";
    EXPECT_TRUE(file.GetIsDirty());

    ItemPairHandler loaded;
    const auto data = Engine::JsonDocument::Parse(Engine::FieldWriter::ToJson(items), "test");
    Engine::FieldReader reader(data.Root());
    loaded.Fields(reader);
    file.SetIsDirty(false);
    loaded.SetDirtyRecorder(&file);
    EXPECT_EQ(loaded.GetItemCount(7), 3);
    loaded.AddItemCount(7, -5);
    // 3 - 5 gives -2: the count isn't held at zero, and a negative pair still passes for empty.
    EXPECT_EQ(loaded.GetItemCount(7), -2);
    EXPECT_TRUE(loaded.GetItemPair(7)->GetIsEmpty());
    EXPECT_TRUE(file.GetIsDirty());
}

TEST(ItemPairHandler, TellsTheFileOfWhatWasCountedBeforeIt) {
    DataDirtyRecorder file;
    ItemPairHandler items;
    items.AddItemCount(7, 3);
    // The items had no file when they were counted, so the change is passed on when one is set.
    items.SetDirtyRecorder(&file);
    EXPECT_TRUE(file.GetIsDirty());
    file.SetIsDirty(false);
    items.AddItemCount(7, 1);
    EXPECT_TRUE(file.GetIsDirty());
}
