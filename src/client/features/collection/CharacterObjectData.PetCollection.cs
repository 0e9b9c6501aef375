public partial class CharacterObjectData
{
    /// <summary>The sets of pets that a character collects: how far it has come, and which stage counts.</summary>
    public sealed class PetCollectionInfomation
    {
        public List<PetSetInfo> PetCollectInfoItems { get; } = [];

        /// <summary>Empty for a set that the character has nothing of.</summary>
        public PetSetInfo GetPetCollectionInfo(int itemIndex) => PetCollectInfoItems.Find(set => set.setIndex == itemIndex);

        public void UpdatePetCollectInfo(PetSetInfo newInfo) => PetCollectInfoItems.Put(newInfo, set => set.setIndex == newInfo.setIndex);

        /// <summary>A stage has been collected.</summary>
        public void SetPetCollectInfo(uint setIndex, PetSetType petSetType)
        {
            var set = GetPetCollectionInfo((int)setIndex);
            if (set.setIndex == 0)
                set = new() { setIndex = setIndex, usedSetType = PetSetType.PET_SET_1, newFlag = true };
            UpdatePetCollectInfo(set with { collectedSetType = petSetType });
        }

        /// <summary>A stage has been chosen to count.</summary>
        public void UsePetCollectInfo(uint setIndex, PetSetType petUseType) =>
            UpdatePetCollectInfo(GetPetCollectionInfo((int)setIndex) with { setIndex = setIndex, usedSetType = petUseType });

        /// <summary>A higher stage could count.</summary>
        public bool IsIndicator() => PetCollectInfoItems.Exists(set => set.usedSetType < set.collectedSetType);

        public bool IsNew() => PetCollectInfoItems.Exists(set => set.newFlag);

        /// <summary>Clears the marks of all sets when the given one has a mark; 0 for any.</summary>
        public void ClearNew(int setIndex)
        {
            if (!PetCollectInfoItems.Exists(set => set.newFlag && (setIndex == 0 || set.setIndex == setIndex)))
                return;
            foreach (ref var set in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(PetCollectInfoItems))
                set.newFlag = false;
        }
    }
}
