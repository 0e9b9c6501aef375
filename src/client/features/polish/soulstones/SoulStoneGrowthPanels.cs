/*
 * Connects the level-up and upgrade of soul stones to the shared growth panels. Each panel names
 * its growth type, hooks ShowEffect to the server's reply and sends its model as a packet; the
 * base classes drive the rest. The upgrade panel also fills in suitable copies by itself and shows
 * the grade before and after.
 */
using Engine;

public sealed class UI_EquipDevelopment_SoulStoneLevelup : UI_EquipDevelopment_LevelupBase<ItemGrowInfo_SoulStoneLevelup>
{
    public override ItemGrowTypes GetGrowType => ItemGrowTypes.SoulStone_Levelup;

    protected override string Message_Select_Main => TextEnum.UI_EQUIPDEVELOPMENT_SOULSTONELEVELUP_SELECT_SOULSTONE_2.Text();
    protected override string Message_Select_Material => TextEnum.UI_EQUIPDEVELOPMENT_SOULSTONELEVELUP_SELECT_MATERIAL.Text();

    protected override void AddEvent() => PacketFlow_Item.OnSoulStoneLevelUp.Add(ShowEffect);

    /// <summary>
    /// Removes the same method that AddEvent added; the two must stay paired, or replies would
    /// still reach a panel that has let go of its events.
    /// </summary>
    protected override void RemoveEvent() => PacketFlow_Item.OnSoulStoneLevelUp.Remove(ShowEffect);

    protected override void SendPacket() => PacketFlow_Item.CS_SoulStoneGrowLv(GetGrowInfo);
}

/// <summary>Merges copies into a stone of full level, which rises by a grade.</summary>
public sealed class UI_EquipDevelopment_SoulStoneUpgrade : UI_EquipDevelopment_MultiMaterial<ItemGrowInfo_SoulStoneUpgrade>
{
    public Label m_materialCountText, m_mainItemGrade, m_expectItemGrade, m_description;
    public MergePresentation m_EffectProperties = new();

    public override ItemGrowTypes GetGrowType => ItemGrowTypes.SoulStone_Upgrade;

    protected override GrowthPresentation Presentation => m_EffectProperties;

    protected override void AddEvent() => PacketFlow_Item.OnSoulStoneUpgrade.Add(ShowEffect);

    protected override void RemoveEvent() => PacketFlow_Item.OnSoulStoneUpgrade.Remove(ShowEffect);

    /// <summary>
    /// Needs the main stone to be set already, because the copies are matched against it.
    /// </summary>
    protected override void SetMain_Success() => GetGrowInfo.AddFreshCopies();

    protected override void Refresh_Develop()
    {
        base.Refresh_Develop();
        // Without a main stone the grades and the count are blanked, so nothing remains from the
        // previous one, and the text asks for a stone.
        if (GetGrowInfo.MainItem is not { } main)
        {
            m_mainItemGrade.Text = m_expectItemGrade.Text = m_materialCountText.Text = "";
            m_description.Text = TextEnum.UI_EQUIPDEVELOPMENT_SOULSTONEUPGRADE_SELECT_SOULSTONE_3.Text();
            return;
        }

        ShowGrade(m_mainItemGrade, main.grade, main.itemData.SubType);
        // Previews the grade after the upgrade: a stone of grade 5 shows 6. CanUpgrade admits only
        // stones below grade 6, so the preview does not pass it.
        ShowGrade(m_expectItemGrade, main.grade + 1, E_ITEM_SUB_TYPE.NONE);
        SetSlotItem(m_materialSlot, LastMaterial);
        // The effect's copy of the slot gets the same material, so the merge animation matches
        // what the slot shows.
        SetSlotItem(m_EffectProperties.MaterialItemClone, LastMaterial);
        m_materialCountText.Text = MaterialCountText;
        m_description.Text = TextEnum.UI_EQUIPDEVELOPMENT_SOULSTONEUPGRADE_SELECT_MATERIAL_2.Text();
    }

    protected override void ShowErrorMessage(ItemGrowInfo_Base.Result result)
    {
        // Only a full material list is reported; other results pass without a message here.
        if (result == ItemGrowInfo_Base.Result.Material_Full)
            UI_BMessageBox.Show(TextEnum.UI_EQUIPDEVELOPMENT_SOULSTONEUPGRADE_OVERFLOW);
    }

    protected override void OnClickProcess_Impl() => PacketFlow_Item.CS_SoulStoneUpgrade(GetGrowInfo);
}
