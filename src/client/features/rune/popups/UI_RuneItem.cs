using Engine;

/// <summary>A rune on its stone, as the growth screens show it. A tap tells which rune it is.</summary>
public sealed class UI_RuneItem : BComponent
{
    private InvenItemClient? m_DataSource;

    public Image m_ImageStone, m_ImageSymbol;
    [Optional] public Label? m_Enchant;

    /// <summary>With null for an empty slot.</summary>
    public XAction<InvenItemClient?> Click { get; } = new();

    public InvenItemClient? DataSource
    {
        get => m_DataSource;
        set
        {
            m_DataSource = value;
            UpdateView();
        }
    }

    public void OnClick() => Click.DoEach(m_DataSource);

    public void UpdateView()
    {
        m_ImageStone.Owner.Active = m_ImageSymbol.Owner.Active = m_DataSource is not null;
        m_Enchant.Write(ItemLooks.Plus((m_DataSource?.level ?? 1) - 1));
        if (m_DataSource is not { } rune)
            return;

        ItemLooks.SetSprite(m_ImageStone, rune.itemData.GetRuneStoneSpriteName());
        m_ImageStone.Color = ItemDataBlock.Handle.GetRuneSymbolColor(rune.grade);
        ItemLooks.SetSprite(m_ImageSymbol, rune.icon_name);
    }
}
