using System.Numerics;
using Engine;

public sealed partial class UIManager
{
    /// <summary>A hidden layer stands this much higher. Its screens stay active and keep their layout.</summary>
    public const float LayerOnOffPos = 10000;

    [KeyedBy(typeof(UIFrame.Layer))] public UILayer[] m_uiLayers = new UILayer[(int)UIFrame.Layer.COUNT];

    /// <summary>What is to be seen, for <see cref="RestoreLayer"/>; missing while everything is.</summary>
    private IReadOnlyList<UIFrame.Layer>? m_onLayers;
    private IReadOnlyList<UIFrame.SubLayer>? m_onSubLayers;

    /// <summary>No filter hides a part of the canvas: no page covers the field, and no picture is being taken of it.</summary>
    public bool IsLayerAllOn => m_onLayers is null && m_onSubLayers is null;

    public static bool IsLayerOn(Box layer) => layer.LocalPosition.Y < LayerOnOffPos / 2;

    public void SetLayerOnOff(Box layer, bool on)
    {
        if (IsLayerOn(layer) != on)
            layer.LocalPosition += new Vector3(0, on ? -LayerOnOffPos : LayerOnOffPos, 0);
    }

    public void OnLayer(UIFrame.Layer layer) => SetLayerOnOff(GetLayer(layer).rectTransform, true);

    public void OffLayer(UIFrame.Layer layer) => SetLayerOnOff(GetLayer(layer).rectTransform, false);

    public void OnSubLayer(UIFrame.SubLayer subLayer) => SetLayerOnOff(GetLayer(UIFrame.Layer.USER, subLayer).rectTransform, true);

    public void OffSubLayer(UIFrame.SubLayer subLayer) => SetLayerOnOff(GetLayer(UIFrame.Layer.USER, subLayer).rectTransform, false);

    /// <summary>Shows these layers only, until the next filter.</summary>
    public void OffLayerExcept(IReadOnlyList<UIFrame.Layer> layers)
    {
        m_onLayers = layers;
        OffLayerExceptTemprary(layers);
    }

    /// <summary>Shows these layers only, until <see cref="RestoreLayer"/>.</summary>
    public void OffLayerExceptTemprary(IReadOnlyList<UIFrame.Layer>? layers)
    {
        if (layers is null)
            return;

        for (var i = 0; i < m_uiLayers.Length; i++)
            SetLayerOnOff(m_uiLayers[i].rectTransform, layers.Contains((UIFrame.Layer)i));
    }

    /// <summary>As <see cref="OffLayerExcept"/>, with the layers' nodes; a part of a layer stands for that layer.</summary>
    public void OnTargetLayer(IReadOnlyList<UILayer>? layers)
    {
        if (layers is { Count: > 0 })
            OffLayerExcept([.. layers.Select(layer => (UIFrame.Layer)Array.FindIndex(m_uiLayers, top => top == layer || top.SubLayers.Contains(layer))).Where(layer => layer >= 0)]);
    }

    public void OnLayerAll()
    {
        m_onLayers = null;
        foreach (var layer in m_uiLayers)
            SetLayerOnOff(layer.rectTransform, true);
    }

    /// <summary>Shows these parts of the user layer only, until the next filter.</summary>
    public void OffSubLayerExcept(IReadOnlyList<UIFrame.SubLayer> subLayers)
    {
        m_onSubLayers = subLayers;
        OffSubLayerExceptTemprary(subLayers);
    }

    /// <summary>Shows these parts of the user layer only, until <see cref="RestoreLayer"/>.</summary>
    public void OffSubLayerExceptTemprary(IReadOnlyList<UIFrame.SubLayer>? subLayers)
    {
        if (subLayers is null)
            return;

        var nodes = GetLayer(UIFrame.Layer.USER).SubLayers;
        for (var i = 0; i < nodes.Length; i++)
            SetLayerOnOff(nodes[i].rectTransform, subLayers.Contains((UIFrame.SubLayer)i));
    }

    public void OnSubLayerAll()
    {
        m_onSubLayers = null;
        foreach (var layer in GetLayer(UIFrame.Layer.USER).SubLayers)
            SetLayerOnOff(layer.rectTransform, true);
    }

    public void RestoreLayer()
    {
        if (m_onLayers is null)
            OnLayerAll();
        else
            OffLayerExcept(m_onLayers);

        if (m_onSubLayers is null)
            OnSubLayerAll();
        else
            OffSubLayerExcept(m_onSubLayers);
    }

    /// <summary>Whether the filters let a place of the canvas be seen.</summary>
    public bool IsOnLayer(UIFrame.Layer layer, UIFrame.SubLayer subLayer)
    {
        if (m_onLayers is null || layer == UIFrame.Layer.USER && m_onSubLayers is null)
            return true;
        return m_onLayers.Contains(layer) && (layer != UIFrame.Layer.USER || m_onSubLayers!.Contains(subLayer));
    }

    public void EnableLayerEventAll(bool enable)
    {
        foreach (var layer in m_uiLayers)
            layer.GraphicRaycaster.TakesInput = enable;
    }

    public void EnableSubLayerEventAll(bool enable)
    {
        foreach (var layer in GetLayer(UIFrame.Layer.USER).SubLayers)
            layer.GraphicRaycaster.TakesInput = enable;
    }

    public void EnableLayerEvent(UIFrame.Layer layer, bool enable) => GetLayer(layer).GraphicRaycaster.TakesInput = enable;

    public void EnableSubLayerEvent(UIFrame.SubLayer subLayer, bool enable) =>
        GetLayer(UIFrame.Layer.USER, subLayer).GraphicRaycaster.TakesInput = enable;

    /// <summary>The layer, or a part of it if it has that part.</summary>
    public UILayer GetLayer(UIFrame.Layer layer, UIFrame.SubLayer subLayer = UIFrame.SubLayer.NONE)
    {
        var node = m_uiLayers[(int)layer];
        return IsValidSubLayer(node, subLayer) ? node.SubLayers[(int)subLayer] : node;
    }

    public static bool IsValidSubLayer(UILayer layer, UIFrame.SubLayer subLayer) =>
        subLayer >= 0 && (int)subLayer < layer.SubLayers.Length && layer.SubLayers[(int)subLayer].Exists();

    public Box GetLayerTransform(UIFrame.Layer layer, UIFrame.SubLayer subLayer) => GetLayer(layer, subLayer).rectTransform;

    /// <summary>Where a frame wants to live.</summary>
    public UILayer GetLayerTransform(UIFrame frame) => GetLayer(frame.uiLayer, frame.subLayer);

    public void SetLayer(UIFrame frame) => frame.Owner.SetParent(GetLayerTransform(frame).Owner);

    /// <summary>Moves a screen to another place of the canvas. A canvas of its own is then drawn with that layer.</summary>
    public void SetLayer(SceneObject screen, UIFrame.Layer layer, UIFrame.SubLayer subLayer)
    {
        var target = GetLayer(layer, subLayer);
        screen.SetParent(target.Owner);
        if (screen.Get<Canvas>() is var own && own.Exists())
            own.Layer = target.GraphicRaycaster.Layer;
    }

    public void SetLayer(UIFrame frame, UIFrame.Layer layer, UIFrame.SubLayer subLayer) => SetLayer(frame.Owner, layer, subLayer);
}
