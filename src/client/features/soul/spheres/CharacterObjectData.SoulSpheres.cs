public sealed partial class CharacterObjectData
{
    /// <summary>How far the slots of a character's two soul spheres are raised.</summary>
    public sealed class SoulSphereAmplifyInformation
    {
        /// <summary>For each raised slot, the row of its level.</summary>
        private List<SoulSphereSlotEnchantData> m_Levels = [];

        /// <summary>
        /// Replaces the whole list. Null empties it, and an index without a table row is dropped.
        /// </summary>
        public void SetSoulSphereAmplifyList(int[]? rowIndices) =>
            m_Levels = [.. (rowIndices ?? []).Select(index => SoulSphereSlotEnchantDataTable.instance.GetSoulSphereSlotEnchantData(index)).OfType<SoulSphereSlotEnchantData>()];

        public void UpdateSoulSphereAmplifyList(SoulSphereSlotEnchantData level)
        {
            // The old row must go first: Find takes the first match, so a leftover row would hide
            // the new level.
            m_Levels.RemoveAll(row => row.SlotIndex == level.SlotIndex);
            m_Levels.Add(level);
        }

        /// <summary>
        /// A slot that was never raised has no row here and counts as level 0.
        /// </summary>
        public int GetSoulSphereEnchantSlotLevel(int slotIndex) => m_Levels.Find(row => row.SlotIndex == slotIndex)?.SlotLevel ?? 0;

        /// <summary>
        /// Slots at levels 3, 0 and 2 give a total of 5.
        /// </summary>
        public int GetSoulSphereEnchantTotalLevel(E_CHARACTER_SOUL_SPHERE_SLOT sphereType) =>
            SoulSphereSlotDataTable.instance.GetSoulSphereSlotDataList(sphereType).Sum(slot => GetSoulSphereEnchantSlotLevel(slot.SlotIndex));

        /// <summary>
        /// The ratio hangs on the total of the sphere, not on any single slot.
        /// </summary>
        public float GetSoulSphereEnchantTotalRatio(E_CHARACTER_SOUL_SPHERE_SLOT sphereType) =>
            SoulSphereLevelDataTable.instance.RatioAt(sphereType, GetSoulSphereEnchantTotalLevel(sphereType));
    }

    public bool HasOpened(SoulSphereSlotData slot) => UtilCode.IsReachAwakenGrade(CharacterTableIndex, slot.SlotOpen);
}
