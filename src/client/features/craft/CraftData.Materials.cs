// The ten groups of material columns.
public sealed partial class CraftData
{
    /// <summary>
    /// NONE marks the group as empty, and Materials leaves it out. In a conversion the item to
    /// convert must stand in the first filled group, because FurtherMaterials skips exactly one
    /// entry of the filtered list. With this group empty, the next filled one would be taken for
    /// that item.
    /// </summary>
    [CSVFieldInfo("material1_type")] public E_REWARD_TYPE MaterialType1 { get; set; }
    /// <summary>
    /// The meaning follows the type: an item index for ITEM, a ticket type for TICKET, and an
    /// argument of the currency lookup for types that are no item. For REWARD_CHARACTER_ITEM the
    /// index is taken from the item that CreateItem makes. The craft guide also searches by this
    /// column, and only by that of group 1.
    /// </summary>
    [CSVFieldInfo("material1_ref_index")] public int MaterialRefIndex1 { get; set; }
    /// <summary>
    /// For a single craft; the slots multiply it by the number of crafts. With 5 of a currency here
    /// and 12 held, Batches gives 12 / 5 = 2, and three crafts need 15, which the slot shows in
    /// red. A filled group with 0 gives 0 batches instead of a division by zero.
    /// </summary>
    [CSVFieldInfo("material1_amount")] public int MaterialAmount1 { get; set; }
    /// <summary>
    /// Becomes IsLostOnFailure. The slot shows its tag in the opposite case, for a material that is
    /// kept, so false turns the tag on.
    /// </summary>
    [CSVFieldInfo("material1_destroyed_if_failed")] public bool MaterialDestructionFail1 { get; set; }
    /// <summary>
    /// With group 1 filled, the further materials of a conversion begin here. They are shown in the
    /// list, checked for sealed items and limit CraftableCount, which the item to convert does not.
    /// </summary>
    [CSVFieldInfo("material2_type")] public E_REWARD_TYPE MaterialType2 { get; set; }
    [CSVFieldInfo("material2_ref_index")] public int MaterialRefIndex2 { get; set; }
    [CSVFieldInfo("material2_amount")] public int MaterialAmount2 { get; set; }
    [CSVFieldInfo("material2_destroyed_if_failed")] public bool MaterialDestructionFail2 { get; set; }
    /// <summary>
    /// Empty groups may lie between filled ones. With groups 1, 2 and 4 filled, Materials has three
    /// entries and group 4 stands at position 2, so a position in that list is no group number.
    /// </summary>
    [CSVFieldInfo("material3_type")] public E_REWARD_TYPE MaterialType3 { get; set; }
    [CSVFieldInfo("material3_ref_index")] public int MaterialRefIndex3 { get; set; }
    [CSVFieldInfo("material3_amount")] public int MaterialAmount3 { get; set; }
    [CSVFieldInfo("material3_destroyed_if_failed")] public bool MaterialDestructionFail3 { get; set; }
    [CSVFieldInfo("material4_type")] public E_REWARD_TYPE MaterialType4 { get; set; }
    [CSVFieldInfo("material4_ref_index")] public int MaterialRefIndex4 { get; set; }
    [CSVFieldInfo("material4_amount")] public int MaterialAmount4 { get; set; }
    [CSVFieldInfo("material4_destroyed_if_failed")] public bool MaterialDestructionFail4 { get; set; }
    [CSVFieldInfo("material5_type")] public E_REWARD_TYPE MaterialType5 { get; set; }
    [CSVFieldInfo("material5_ref_index")] public int MaterialRefIndex5 { get; set; }
    [CSVFieldInfo("material5_amount")] public int MaterialAmount5 { get; set; }
    [CSVFieldInfo("material5_destroyed_if_failed")] public bool MaterialDestructionFail5 { get; set; }
    [CSVFieldInfo("material6_type")] public E_REWARD_TYPE MaterialType6 { get; set; }
    [CSVFieldInfo("material6_ref_index")] public int MaterialRefIndex6 { get; set; }
    [CSVFieldInfo("material6_amount")] public int MaterialAmount6 { get; set; }
    [CSVFieldInfo("material6_destroyed_if_failed")] public bool MaterialDestructionFail6 { get; set; }
    [CSVFieldInfo("material7_type")] public E_REWARD_TYPE MaterialType7 { get; set; }
    [CSVFieldInfo("material7_ref_index")] public int MaterialRefIndex7 { get; set; }
    [CSVFieldInfo("material7_amount")] public int MaterialAmount7 { get; set; }
    [CSVFieldInfo("material7_destroyed_if_failed")] public bool MaterialDestructionFail7 { get; set; }
    [CSVFieldInfo("material8_type")] public E_REWARD_TYPE MaterialType8 { get; set; }
    [CSVFieldInfo("material8_ref_index")] public int MaterialRefIndex8 { get; set; }
    [CSVFieldInfo("material8_amount")] public int MaterialAmount8 { get; set; }
    [CSVFieldInfo("material8_destroyed_if_failed")] public bool MaterialDestructionFail8 { get; set; }
    [CSVFieldInfo("material9_type")] public E_REWARD_TYPE MaterialType9 { get; set; }
    [CSVFieldInfo("material9_ref_index")] public int MaterialRefIndex9 { get; set; }
    [CSVFieldInfo("material9_amount")] public int MaterialAmount9 { get; set; }
    [CSVFieldInfo("material9_destroyed_if_failed")] public bool MaterialDestructionFail9 { get; set; }
    /// <summary>
    /// The last group that Materials reads. A further group needs its four columns and also its own
    /// entry in that list, or it would be loaded without ever becoming a material.
    /// </summary>
    [CSVFieldInfo("material10_type")] public E_REWARD_TYPE MaterialType10 { get; set; }
    [CSVFieldInfo("material10_ref_index")] public int MaterialRefIndex10 { get; set; }
    [CSVFieldInfo("material10_amount")] public int MaterialAmount10 { get; set; }
    [CSVFieldInfo("material10_destroyed_if_failed")] public bool MaterialDestructionFail10 { get; set; }

    /// <summary>The groups that are filled. In a conversion the first names the item to convert.</summary>
    public List<CraftMaterial> Materials => field ??= new List<CraftMaterial>
    {
        new(new(MaterialType1, MaterialRefIndex1, MaterialAmount1), MaterialDestructionFail1),
        new(new(MaterialType2, MaterialRefIndex2, MaterialAmount2), MaterialDestructionFail2),
        new(new(MaterialType3, MaterialRefIndex3, MaterialAmount3), MaterialDestructionFail3),
        new(new(MaterialType4, MaterialRefIndex4, MaterialAmount4), MaterialDestructionFail4),
        new(new(MaterialType5, MaterialRefIndex5, MaterialAmount5), MaterialDestructionFail5),
        new(new(MaterialType6, MaterialRefIndex6, MaterialAmount6), MaterialDestructionFail6),
        new(new(MaterialType7, MaterialRefIndex7, MaterialAmount7), MaterialDestructionFail7),
        new(new(MaterialType8, MaterialRefIndex8, MaterialAmount8), MaterialDestructionFail8),
        new(new(MaterialType9, MaterialRefIndex9, MaterialAmount9), MaterialDestructionFail9),
        new(new(MaterialType10, MaterialRefIndex10, MaterialAmount10), MaterialDestructionFail10),
    }.FindAll(static material => material.Info.Type != E_REWARD_TYPE.NONE);
}
