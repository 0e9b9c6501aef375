/*
 * Opens the plaza window and, when PlazaManager asks for a 3D host, stands a preview model behind
 * it. A tab choice in UI_Plaza comes back through OnSelectTabEvent to OnSelectPlazaTab, which
 * wants the model on the NewsYesterday tab and not on the news. ShowPlazaNPC then switches the
 * model, preview camera, light and background together. Hiding or closing the page goes through
 * the same method, so its flag keeps setup and teardown in pairs.
 */
using System.Numerics;
using Engine;

/// <summary>The plaza: rumours, feasts and news. Its host is a picture in the window, or a model behind it.</summary>
public sealed class UIPage_Plaza : UIPageBase
{
    private static readonly Vector3 NpcPlace = new(-1500, -1000, 0);

    /// <summary>
    /// Static, so the model outlives this page and the next one reuses it. PlaceNpc creates it
    /// again once it no longer exists.
    /// </summary>
    private static SceneObject? m_FieldPreviewNPCObject;

    private UI_Plaza? m_uiPlaza;
    private bool m_isNpcShown;

    /// <summary>The tab with which the plaza opens next; the window resets it.</summary>
    public static UI_Plaza.PageTypes PageTypes { get; set; }

    public override bool BackCulling => !PlazaManager.instance.Use3DNpc;

    public override TextEnum GetTitleTextKey() => TextEnum.PLAZA_MSG_01;

    protected override void OnOpen()
    {
        base.OnOpen();
        m_uiPlaza = LoadUI<UI_Plaza>();
        m_uiPlaza.OnSelectTabEvent.Add(OnSelectPlazaTab);
        HideGadgets();
    }

    protected override void OnShowEnd()
    {
        base.OnShowEnd();
        // OnHide took the model away, so a page shown again has to apply the selected tab itself.
        if (m_uiPlaza.Exists())
            OnSelectPlazaTab((UI_Plaza.PageTypes)m_uiPlaza.m_uiTab.SelectedIndex);
        HideGadgets();
    }

    protected override void OnHide()
    {
        base.OnHide();
        ShowPlazaNPC(false);
        HideGadgets();
    }

    protected override void OnClose()
    {
        base.OnClose();
        m_uiPlaza = null;
        ShowPlazaNPC(false);
        UIManager.instance.OnLayerAll();
        UIManager.instance.OnSubLayerAll();
    }

    private static void PlaceNpc(bool show)
    {
        if (!m_FieldPreviewNPCObject.Exists())
            m_FieldPreviewNPCObject = NPCManager.instance.CreatePreviewNPC(UIManager.instance.m_FieldPlazaCharIndex);
        if (!m_FieldPreviewNPCObject.Exists())
            return;

        m_FieldPreviewNPCObject.Active = show;
        m_FieldPreviewNPCObject.Position = NpcPlace;
        m_FieldPreviewNPCObject.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
        if (m_FieldPreviewNPCObject.Get<NPCObject>() is var npc && npc.Exists())
            npc.ShowNameTag = false;
    }

    private void OnSelectPlazaTab(UI_Plaza.PageTypes page) => ShowPlazaNPC(page == UI_Plaza.PageTypes.NewsYesterday);

    private void ShowPlazaNPC(bool show)
    {
        // A repeated request ends here, so OnHide followed by OnClose tears the preview down once.
        if (show == m_isNpcShown || !PlazaManager.instance.Use3DNpc)
            return;

        m_isNpcShown = show;
        PlaceNpc(show);
        EnablePreviewSystem(show, UIManager.instance.GetPlazaPreviewStyle(), m_FieldPreviewNPCObject);
        EnablePreviewCamera(show);
        EnableLightShadow(!show);
        EnableBackground(show, SceneManager.instance.PrefabInventoryBackground);
        if (CameraController.instance is var camera && camera.Exists())
            camera.DoFadingBackground(show);
    }
}
