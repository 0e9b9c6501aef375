using Engine;

/// <summary>Draws item slots into the cells of one texture, from which all cards take their faces.</summary>
public sealed class CardRenderTexture : Component
{
    private const int TextureSize = 1024;
    private const int Columns = 4;

    public Camera m_renderTextureCamera;
    public Canvas m_canvas;

    /// <summary>Row by row from the top left.</summary>
    public UI_ItemSlotHolder[] m_itemSlots = [];

    public RenderTexture CardTexture { get; } = new(TextureSize, TextureSize);

    /// <summary>The part of the texture that shows a slot.</summary>
    public static Rect CellOf(int index)
    {
        var (row, column) = Math.DivRem(index, Columns);
        return new(column / (float)Columns, row / (float)Columns, 1f / Columns, 1f / Columns);
    }

    public void Initialize()
    {
        m_renderTextureCamera.Target = CardTexture;
        m_canvas.View = m_renderTextureCamera.View;
    }

    /// <summary>Icons arrive beside the frames, so it draws until it is switched off.</summary>
    public void UpdateView(IReadOnlyList<InvenItemClient> items)
    {
        Owner.Active = true;
        foreach (var (slot, item) in m_itemSlots.Zip(items))
            slot.UpdateView(item, createImmediate: false, null);
    }
}
