using Engine;

/// <summary>A layer of the canvas, or a part of one: a node as large as the screen that screens are put below.</summary>
public sealed class UILayer : BComponent
{
    [Optional, KeyedBy(typeof(UIFrame.SubLayer))] public UILayer[] m_SubLayers = [];

    public UILayer[] SubLayers => m_SubLayers;

    /// <summary>Draws what lies on the layer and lets pointers reach it.</summary>
    public Canvas GraphicRaycaster => field.Exists() ? field : field = Owner.Get<Canvas>()!;
}
