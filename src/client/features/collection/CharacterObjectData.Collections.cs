// What a character has collected, beside its pets.
public partial class CharacterObjectData
{
    /// <summary>The item set whose bonus counts, and the pieces that the character has had.</summary>
    public sealed class ItemSetInformation
    {
        /// <summary>0 for none.</summary>
        public uint SelectedSetIndex { get; set; }
        public List<uint> UsedSetIndices { get; } = [];
        public List<uint> UsedItemIndices { get; } = [];

        public int GetUsedCount(List<ItemDataBlock.Handle> items) => items.Count(item => UsedItemIndices.Contains((uint)item.Index));
    }

    /// <summary>For each wing that the character has had: its highest level, and the step of its collection that counts.</summary>
    public sealed class WingCollectionInfomation
    {
        public List<WingCollectioninfo> WingCollectInfoItems { get; } = [];

        /// <summary>Empty for a wing that the character never had.</summary>
        public WingCollectioninfo GetWingCollectionInfo(int itemIndex) => WingCollectInfoItems.Find(wing => wing.wingitemIndex == itemIndex);

        public void UpdateWingCollectInfo(WingCollectioninfo newInfo) => WingCollectInfoItems.Put(newInfo, wing => wing.wingitemIndex == newInfo.wingitemIndex);
    }

    /// <summary>The step that counts, for each kind of item and attribute.</summary>
    public sealed class AttributeCollectionInfomation
    {
        public List<AttributeCollectionInfo> CollectInfoItems { get; } = [];

        /// <summary>Empty before the first step.</summary>
        public AttributeCollectionInfo GetCollectionInfo(E_ITEM_SUB_TYPE itemSubType, E_ATTRIBUTE_OPTION_TYPE optionType) =>
            CollectInfoItems.Find(line => line.itemSubType == itemSubType && line.optionType == optionType);

        public void UpdateCollectInfo(AttributeCollectionInfo newInfo) =>
            CollectInfoItems.Put(newInfo, line => line.itemSubType == newInfo.itemSubType && line.optionType == newInfo.optionType);

        public void UpdateCollectInfo(int collectionIndex)
        {
            if (ItemAttributeCollectionDataTable.instance.GetData(collectionIndex) is { } row)
                UpdateCollectInfo(new AttributeCollectionInfo { optionType = row.AttributeOptionType, itemSubType = row.SubType, currentActiveCollectionIndex = row.CollectionIndex });
        }
    }
}
