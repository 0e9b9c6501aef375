using Engine;

namespace Brask.UI;

// One toggle for each play type, free and locked, all in one place. Only the current one is seen; a tap moves on to the next type.
public sealed partial class UI_PlayButtonSystem
{
    [Record]
    public sealed class TogglePair
    {
        public BattlePlayType BattlePlayType;

        /// <summary>It is the one shown where the play type cannot be changed.</summary>
        public bool IsLock;
        public UI_Toggle Toggle = null!;
    }

    private readonly List<BattlePlayType> m_ToggleSequence = [];

    public List<TogglePair> m_TogglePair = [];

    private static SourceValue<BattlePlayType> PlayType => UserDataStorage.BattleInfo.PlayType;
    private static bool IsPlayTypeLocked => Scene.IsLockStartBattlePlayTypeData() || Scene.IsTownScene();

    public void InitBattlePlayTypeToggle()
    {
        Scene.SetBattlePlayType(null);
        WhileAlive.Bind(PlayType, ToggleBattlePlayTypeUI);
    }

    public void ToggleBattlePlayTypeUI(BattlePlayType type, ParameterType p)
    {
        var isLocked = IsPlayTypeLocked;
        foreach (var pair in m_TogglePair)
        {
            var isOn = pair.BattlePlayType == type && pair.IsLock == isLocked;
            pair.Toggle.Switch(isOn, notify: false);
            pair.Toggle.ToggleObjectsActivity(isOn);
            pair.Toggle.ShowIf(isOn);
        }
    }

    public void OnBattleContentTypeChanged(BattleContentType type, ParameterType p)
    {
        if (type == BattleContentType.None)
            return;

        AutoBattleDataTable.instance.GetBattlePlayTypeSequence(type, m_ToggleSequence);
        ToggleBattlePlayTypeUI(PlayType.Value, p);
    }

    public void OnToggle_BattlePlayType(UI_Toggle toggle)
    {
        if (!SwitchOn(toggle))
            return;

        // Two quick presses mean the one after the next, but back to where he was leads nobody.
        if (m_ToggleSequence.Count == 2)
            LatePresses.TakeAsOne();

        // Where no more than the basic attack goes by itself, nobody has chosen to use his skills by hand elsewhere, unless he does so at home.
        var (table, chosen) = (AutoBattleDataTable.instance, PlayType.Value);
        var isFullElsewhere = chosen != BattlePlayType.Manual && !m_ToggleSequence.Contains(BattlePlayType.Auto)
            && table.GetBattlePlayType(BattleContentType.Field_Normal) != BattlePlayType.AutoNormalAttack;
        (UserDataStorage.BattleInfo.ChosenPlayType, UserDataStorage.BattleInfo.FightsPicked) = (isFullElsewhere ? BattlePlayType.Auto : chosen, false);
        table.SaveBattlePlayType(chosen);
        if (PlayerController.TryGetCurrent(out var controller))
            controller.OnPlayTypeChosen(chosen);
    }

    /// <summary>The player has picked a target: manual play moves on to the next play type, for this fight.</summary>
    public void OnClick_PartyStatusItem()
    {
        if (Scene.IsLockStartBattlePlayTypeData() || PlayType.Value != BattlePlayType.Manual
            || m_TogglePair.Find(static pair => pair.BattlePlayType == BattlePlayType.Manual) is not { } manual || !SwitchOn(manual.Toggle))
            return;

        UserDataStorage.BattleInfo.WasPlayedByHand = UserDataStorage.BattleInfo.FightsPicked = true;
    }

    public void SetAutoToggleEnabled(bool enabled) => m_TogglePair.ForEach(pair => pair.Toggle.Interactable = enabled);

    /// <summary>To the next play type after that of the toggle. False where it cannot be changed now.</summary>
    private bool SwitchOn(UI_Toggle toggle)
    {
        if (IsPlayTypeLocked)
        {
            UIManager.instance.GetOrNew<UI_Alarm_Message>().AddMessage(TextDataTable.instance.GetText(TextEnum.UI_Battle_Change_MSG_01), true);
            return false;
        }

        var isReturning = CharacterManager.instance.Player is var player && player.Exists() && player.Controllers.ReturnController is { IsReturnCasting: true };
        if (isReturning || !toggle.IsOn || m_ToggleSequence.Count == 0 || m_TogglePair.Find(pair => pair.Toggle == toggle) is not { } current)
            return false;

        PlayType.Value = m_ToggleSequence[(m_ToggleSequence.IndexOf(current.BattlePlayType) + 1) % m_ToggleSequence.Count];
        return true;
    }

    // A tap switches the toggle off, but only the play type says which one is on.
    private void WireToggles()
    {
        foreach (var toggle in m_TogglePair.Select(static pair => pair.Toggle))
        {
            toggle.OnChange.Add(_ =>
            {
                toggle.Switch(true, notify: false);
                OnToggle_BattlePlayType(toggle);
            });
        }
    }
}
