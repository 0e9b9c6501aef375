using Engine;

/// <summary>The screens that are always there. They are in no registry and survive scene changes.</summary>
[Record]
public sealed class StaticUIs
{
    [Optional] public UI_LoadScene? m_uiLoadScene;
    [Optional] public UI_RepeatDungeonIndicator? m_uiDungeonAutoIndicator;
    [Optional] public UI_GameSystemTopBar? m_uiGameSystemTopBar;
    [Optional] public UI_Quest_TalkMin? m_uiQuestTalkMin;
    [Optional] public UI_Quest_TalkMax? m_uiQuestTalkMax;
    [Optional] public UI_AlertWindow? m_uiAlertWindow;
    [Optional] public UI_AlertWindow? m_uiTopAlertWindow;
    [Optional] public UI_AchieveAlarm? m_uiAchieveAlarm;
    [Optional] public UI_VersionInfo? m_uiVersionInfo;
    [Optional] public UI_BossAppear_Alarm? m_FieldBossAppearAlarm;
}

public sealed partial class UIManager
{
    private const string m_pathUIAchieveAlarm = "UI/Prefab/UI_AchieveAlarm";
    private const string m_FieldBossAppearAlarmPath = "UI/Prefab/UI_BossAppear_Alarm";

    public UI_LoadScene? uiLoading
    {
        get => m_staticUIs.m_uiLoadScene;
        set => m_staticUIs.m_uiLoadScene = value;
    }

    public UI_RepeatDungeonIndicator? uiDungeonAutoIndicator =>
        CreateStatic(ref m_staticUIs.m_uiDungeonAutoIndicator, "UI/Prefab/UI_RepeatDungeonIndicator", UIFrame.Layer.USER, UIFrame.SubLayer.GADGET);
    public UI_GameSystemTopBar uiGameSystemTopBar => m_staticUIs.m_uiGameSystemTopBar!;
    public UI_AlertWindow uiAlertWindow => m_staticUIs.m_uiAlertWindow!;
    public UI_AlertWindow uiTopAlertWindow => m_staticUIs.m_uiTopAlertWindow!;
    public UI_AchieveAlarm? uiAchieveAlarm => m_staticUIs.m_uiAchieveAlarm;
    public UI_VersionInfo? uiVersionInfo => m_staticUIs.m_uiVersionInfo;

    /// <summary>Unlike the others it is not hidden behind pages: it calls the player.</summary>
    public UI_BossAppear_Alarm? FieldBossAppearAlarm =>
        CreateStatic(ref m_staticUIs.m_FieldBossAppearAlarm, m_FieldBossAppearAlarmPath, UIFrame.Layer.USER, UIFrame.SubLayer.DIALOG);

    /// <summary>There is one pair of talk views, and the dialogue manager makes it.</summary>
    public void CreateUIQuestTalkReward() =>
        (m_staticUIs.m_uiQuestTalkMin, m_staticUIs.m_uiQuestTalkMax) = (EventSayManager.instance.UIQuestTalkMin, EventSayManager.instance.UIQuestTalkMax);

    public void CreateUIAchieveAlram() => CreateStatic(ref m_staticUIs.m_uiAchieveAlarm, m_pathUIAchieveAlarm, UIFrame.Layer.USER, UIFrame.SubLayer.GADGET);

    public void DestroyUIAchieveAlram()
    {
        if (m_staticUIs.m_uiAchieveAlarm.Exists())
            m_staticUIs.m_uiAchieveAlarm.DestroyOwnObject();
        m_staticUIs.m_uiAchieveAlarm = null;
    }

    /// <summary>Copies a template below a node. The copy is in no registry, so nothing but its owner deletes it.</summary>
    public T? CreateAndAttachToUILayer<T>(string path, SceneObject layerParent) where T : Component =>
        GameResourceManager.instance.Load<T>(path) is var template && template.Exists() ? template.Owner.Copy(layerParent).Get<T>() : null;

    private T? CreateStatic<T>(ref T? screen, string path, UIFrame.Layer layer = UIFrame.Layer.STATIC, UIFrame.SubLayer subLayer = UIFrame.SubLayer.NONE) where T : UIBase
    {
        if (screen.Exists())
            return screen;

        screen = CreateAndAttachToUILayer<T>(path, GetLayer(layer, subLayer).Owner);
        // Left above those of higher priority, it would have the next screens lie there, too.
        if (screen.Exists())
            UpdateSibling(screen.Owner, screen.Owner.Get<UIFrame>()!.SiblingOrder);
        return screen;
    }
}
