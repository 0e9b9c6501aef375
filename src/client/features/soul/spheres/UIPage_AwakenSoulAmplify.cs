/*
 * Opens the amplification window and keeps the sphere behind it in step with the selected tab.
 * OnOpen only starts a locked load; the completion callback then runs the base opening, creates
 * the spheres and sets the stage. TabType is shared with the window, which writes it and then
 * raises OnTabChange so that the matching sphere is shown. OnClose removes that subscription and
 * destroys the spheres.
 */
using System.Numerics;
using Engine;

/// <summary>The amplification of the soul spheres, one of which floats behind its slots.</summary>
public sealed class UIPage_AwakenSoulAmplify : UIPage_Figure
{
    /// <summary>
    /// The position of a path is the number that is compared with TabType, so a new order here
    /// would show the wrong sphere.
    /// </summary>
    private static readonly string[] m_AmplifyObjcetPath = ["UI/Prefab/Awaken/UI_AwakenSoulAmplify_BG_Weapon_01", "UI/Prefab/Awaken/UI_AwakenSoulAmplify_BG_Armor_01"];
    private static readonly Vector3 SpherePlace = new(-1498.2f, -1000, 0), SphereScale = new(2);

    /// <summary>
    /// Empty until the window has loaded and again after closing. A prefab that cannot be loaded
    /// leaves null, so the other sphere keeps its index.
    /// </summary>
    private SceneObject?[] m_AmplifyObject = [];

    /// <summary>The sphere that is shown; it outlasts the page.</summary>
    public static int TabType { get; set; }

    /// <summary>Called once, when the window has loaded.</summary>
    public static Action<UI_AwakenSoulAmplify>? OnLoadCompletedEvent { get; set; }

    protected override SceneObject? Backdrop => SceneManager.instance.PrefabSoulShpereAmplifyBackground;

    public override TextEnum GetTitleTextKey() => TextEnum.AWAKEN_SOUL_ITEM_MSG_35;

    public void OnClickPrev()
    {
        UI_ItemInfoPopupBoth.HideAll();
        m_parent.BackTo();
    }

    public void ShowAmplifyObject()
    {
        foreach (var (type, sphere) in m_AmplifyObject.Index())
            sphere.ShowIf(type == TabType);
    }

    public void HideAmplifyObject()
    {
        foreach (var sphere in m_AmplifyObject)
            sphere.ShowIf(false);
    }

    protected override void OnOpen()
    {
        // The base opening is not called here but in the callback, once the window exists.
        LoadUILocked<UI_AwakenSoulAmplify>(ScreenLockKeys.OPEN_AWAKENSOULAMPLIFY, OnAwakenSoulAmplifyLoadComplete);
        OnPrevEvent = OnClickPrev;
        UI_AwakenSoulAmplify.OnTabChange.Add(ShowAmplifyObject);
    }

    protected override void OnShow()
    {
        base.OnShow();
        // Before the load has finished the array is empty, so no sphere appears yet; the callback
        // stages again.
        ShowStage();
    }

    protected override void LeaveStage()
    {
        base.LeaveStage();
        HideAmplifyObject();
    }

    protected override void OnClose()
    {
        base.OnClose();
        UI_AwakenSoulAmplify.OnTabChange.Remove(ShowAmplifyObject);
        foreach (var sphere in m_AmplifyObject.Where(sphere => sphere.Exists()))
            sphere!.Destroy();
        (m_AmplifyObject, OnLoadCompletedEvent) = ([], null);
    }

    private static SceneObject? CreateSphere(string path)
    {
        if (GameResourceManager.instance.Load<SceneObject>(path) is var template && !template.Exists())
            return null;

        var sphere = template.Copy();
        (sphere.Position, sphere.LocalScale) = (SpherePlace, SphereScale);
        return sphere;
    }

    private void OnAwakenSoulAmplifyLoadComplete(string path, UIBase screen)
    {
        base.OnOpen();
        m_AmplifyObject = [.. m_AmplifyObjcetPath.Select(CreateSphere)];
        ShowStage();

        // Cleared before the call, so it runs once, and a callback registered during the call is
        // not wiped.
        var waiting = OnLoadCompletedEvent;
        OnLoadCompletedEvent = null;
        waiting?.Invoke((UI_AwakenSoulAmplify)screen);
    }

    private void ShowStage()
    {
        ShowAmplifyObject();
        // In the lobby the figure is hidden, and neither the stage nor the preview is set up.
        if (IsInLobby)
        {
            BagScreens.ShowFigure(false);
            return;
        }
        SetStage();
        EnablePreviewSystem(true, UIManager.instance.GetSoulAmplifyStyle(), model: null);
    }
}
