using Brask.UI;

/// <summary>The play screen of fields and towns.</summary>
public sealed class UIPage_InGameField : UIPage_InGame
{
    public override UIFadeType OpenFade => UIFadeType.None;

    protected override void OnOpen()
    {
        base.OnOpen();
        Now<UI_PlayButtonSystem>();
        LaterTargetStates();
        Later<UI_Gauge_PlayMonster>();
        Later<UI_AlarmManager>();
        Later<UI_DamageManager>(DamageManagerAsyncCompleted);
        Later<UI_BattleStatus>();
        Later<UI_DeviceStatus>();
        Later<UI_EventMenu>();
        Later<UI_MapChaseIndicator>();
        Later<UI_BattleField_Shortcut>();
        Later<UI_BattleField_OpenAlarm>();
        Later<UI_RevengeTarget>();
        Later<UI_SiegeSkirmish_Shortcut>();
        Later<UI_SiegeSkirmish_OpenAlarm>();
        Now<UI_PlayActionButtons>();
    }

    /// <summary>A page that a link opens here sets its background; this one must have set its own before.</summary>
    protected override void OnOpenEnd() => UserDataStorage.LinkToContentsInfo.Value.CallReservedInField();
}
