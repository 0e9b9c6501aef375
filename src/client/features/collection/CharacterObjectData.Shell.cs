public partial class CharacterObjectData
{
    public partial class ItemSetInformation
    {
        public uint SelectedSetIndex { get; set; }
        public List<uint> UsedSetIndices { get; } = [];
        public List<uint> UsedItemIndices { get; } = [];

        public int GetUsedCount(List<ItemDataBlock.Handle> items) => items.Count(item => UsedItemIndices.Contains((uint)item.Index));
    }

    public partial class WingCollectionInfomation
    {
        public List<WingCollectioninfo> WingCollectInfoItems { get; } = [];
    }

    public partial class AttributeCollectionInfomation
    {
        public List<AttributeCollectionInfo> CollectInfoItems { get; } = [];
    }

    public partial class PetCollectionInfomation
    {
        public List<PetSetInfo> PetCollectInfoItems { get; } = [];
    }
}
