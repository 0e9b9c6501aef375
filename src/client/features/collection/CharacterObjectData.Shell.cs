public partial class CharacterObjectData
{
    public partial class ItemSetInformation
    {
        public uint SelectedSetIndex { get; set; }
        /// <summary>
        /// There is no setter, so the list has to be changed in place.
        /// </summary>
        public List<uint> UsedSetIndices { get; } = [];
        public List<uint> UsedItemIndices { get; } = [];

        /// <summary>
        /// Walks the given items, not the used indices, so an item listed twice counts twice: with
        /// 5 and 7 used, the items 5, 5 and 9 give 2. An empty list gives 0.
        /// </summary>
        public int GetUsedCount(List<ItemDataBlock.Handle> items) => items.Count(item => UsedItemIndices.Contains((uint)item.Index));
    }

    public partial class WingCollectionInfomation
    {
        public List<WingCollectioninfo> WingCollectInfoItems { get; } = [];

        public void UpdateWingCollectInfo(WingCollectioninfo info) { }
    }

    public partial class AttributeCollectionInfomation
    {
        public List<AttributeCollectionInfo> CollectInfoItems { get; } = [];

        public void UpdateCollectInfo(AttributeCollectionInfo info) { }

        public void UpdateCollectInfo(int collectionIndex) { }
    }
}
