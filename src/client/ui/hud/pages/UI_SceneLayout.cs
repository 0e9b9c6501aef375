/*
 * Keeps a placement per kind of scene for elements of the play screen and applies the one that
 * fits the running scene. UI_SceneLayoutParent holds a list of elements and passes load, save and
 * remove on to each; when it starts, it has them load for the scene type that SceneManager
 * reports. Each element searches its own m_layoutData, which LoadLayout copies to the rectangle
 * and the active flag and SaveLayout fills from them.
 */
using System.Numerics;
using Engine;

/// <summary>Gives an element of the play screen a place of its own, or hides it, in each kind of scene.</summary>
public sealed class UI_SceneLayout : BComponent
{
    [Record]
    public sealed class LayoutData
    {
        /// <summary><c>None</c> stands for every scene without a layout of its own.</summary>
        public SceneData.SceneType SceneType;
        public bool Enable;
        public Vector2 AnchorMax;
        public Vector2 AnchorMin;
        public Vector2 OffsetMax;
        public Vector2 OffsetMin;
        public Vector2 Pivot;
        public Vector3 AnchoredPosition3D;
    }

    [Optional] public List<LayoutData> m_layoutData = [];

    public void LoadLayout(SceneData.SceneType sceneType)
    {
        // An entry for the exact scene wins, then the None entry. With neither, the element keeps
        // the placement and active state it has.
        if ((Find(sceneType) ?? Find(SceneData.SceneType.None)) is not { } layout)
            return;

        var box = rectTransform;
        (box.AnchorMax, box.AnchorMin) = (layout.AnchorMax, layout.AnchorMin);
        (box.UpperRight, box.LowerLeft) = (layout.OffsetMax, layout.OffsetMin);
        box.Pivot = layout.Pivot;
        (box.Place, box.Depth) = (layout.AnchoredPosition3D.AsVector2(), layout.AnchoredPosition3D.Z);
        Owner.Active = layout.Enable;
    }

    public void SaveLayout(SceneData.SceneType sceneType)
    {
        // An existing entry is overwritten, because Find returns the first match and would never
        // reach a second one of the same scene type.
        if (Find(sceneType) is not { } layout)
            m_layoutData.Add(layout = new() { SceneType = sceneType });

        // This must mirror LoadLayout value for value: a property handled on one side only would
        // not survive a save and a load.
        var box = rectTransform;
        (layout.AnchorMax, layout.AnchorMin) = (box.AnchorMax, box.AnchorMin);
        (layout.OffsetMax, layout.OffsetMin) = (box.UpperRight, box.LowerLeft);
        layout.Pivot = box.Pivot;
        layout.AnchoredPosition3D = new(box.Place, box.Depth);
        layout.Enable = Owner.Active;
    }

    public void RemoveLayout(SceneData.SceneType sceneType) => m_layoutData.RemoveAll(layout => layout.SceneType == sceneType);

    public void ReloadLayoutByCurrentSceneType() => LoadLayout(SceneManager.instance.GetSceneType());

    private LayoutData? Find(SceneData.SceneType sceneType) => m_layoutData.Find(layout => layout.SceneType == sceneType);
}

/// <summary>Lays its elements out for the current scene when its screen starts.</summary>
public sealed class UI_SceneLayoutParent : Component
{
    public List<UI_SceneLayout> m_layoutTemp = [];

    public void LoadLayout(SceneData.SceneType sceneType) => m_layoutTemp.ForEach(element => element.LoadLayout(sceneType));

    public void SaveLayout(SceneData.SceneType sceneType) => m_layoutTemp.ForEach(element => element.SaveLayout(sceneType));

    public void RemoveLayout(SceneData.SceneType sceneType) => m_layoutTemp.ForEach(element => element.RemoveLayout(sceneType));

    protected override void WhenStarted() => m_layoutTemp.ForEach(static element => element.ReloadLayoutByCurrentSceneType());
}
