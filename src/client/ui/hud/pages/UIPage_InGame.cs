using Brask.UI;
using Engine;

/// <summary>
/// A play screen: the bottom page of a scene. It only asks for its screens; they belong to the <see cref="UIManager"/>, which
/// deletes them with the scene.
/// </summary>
public abstract class UIPage_InGame : UIPageBase
{
    public override bool BackCulling => false;
    public override bool ShowTopBar => false;
    public override bool ApplyMenuSoundPreset => false;

    protected override void OnOpen()
    {
        base.OnOpen();
        Later<UI_Alarm_Message>();
        Later<UI_SystemCC_Indicator>();
    }

    protected static T Now<T>(bool? active = null) where T : UIBase => UIManager.instance.New<T>(enable: active);

    protected static void Later<T>(XAction<string, UIBase>.Func? onArrival = null) where T : UIBase => UIManager.instance.NewAsync<T>(onArrival);

    protected static void Later<T>(string template) where T : UIBase => UIManager.instance.NewAsync<T>(template, null);

    protected static void LaterTargetStates() => Later<UI_PlayerState>("UI_TargetStateList");

    protected static void DamageManagerAsyncCompleted(string path, UIBase obj)
    {
        if (obj is UI_DamageManager damage)
            damage.rectTransform.ExtraSize = new(100, 100);
    }

    /// <summary>A raid's battle status also ranks the party.</summary>
    protected static UI_BattleStatus? WithPartyRanking(UIBase obj)
    {
        var status = obj as UI_BattleStatus;
        if (status.Exists() && status.UIPlayerStatusPartyRanking.Exists())
            status.UIPlayerStatusPartyRanking.SetActiveObject(true);
        return status;
    }

    /// <summary>A raid's buttons wait for its play state; from then on its controller switches them.</summary>
    protected static UI_PlayButtonSystem? ShownIf(UIBase obj, bool isPlaying)
    {
        var buttons = obj as UI_PlayButtonSystem;
        if (buttons.Exists())
            buttons.SetActiveObject(isPlaying);
        return buttons;
    }
}
