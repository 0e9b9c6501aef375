/*
 * Writes layer numbers into the renderers' own shader values as index / 255, so 51 arrives as 0.2.
 * This runs on creation, and a later change to the list shows only after another call of Apply.
 */
using Engine;

/// <summary>Tells surfaces that share a texture array which of its layers is theirs.</summary>
public sealed class TextureArrayIndexHandler : Component
{
    public List<RendererArrayIndex> m_RendererArrayIndices = [];

    public void Apply()
    {
        foreach (var (renderer, index) in m_RendererArrayIndices)
        {
            if (!renderer.Exists())
                return;

            (renderer.Values ??= new()).Set("_Index", index / 255f);
        }
    }

    protected override void WhenCreated() => Apply();

    [Record]
    public sealed class RendererArrayIndex
    {
        public Visual? m_Renderer;
        public int m_Index;

        public void Deconstruct(out Visual? renderer, out int index) => (renderer, index) = (m_Renderer, m_Index);
    }
}
