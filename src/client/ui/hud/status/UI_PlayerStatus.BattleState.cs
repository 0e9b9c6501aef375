/*
 * Mirrors the player's battle state controller: one icon and circle for the state, and a mark for
 * battle mode. FollowBattleState subscribes both handlers through m_ofCharacter and then calls
 * them with the current values, so the panel is right before the first event. Initialize in the
 * other half of the class calls it after clearing the old subscriptions.
 */
using Engine;
using static PartyMatchingManager;

// Whether other players may attack here, and whether the player is in a fight.
public sealed partial class UI_PlayerStatus
{
    private const float AlertSeconds = 1;

    /// <summary>For battle, caution, limited and safety.</summary>
    public SceneObject[] m_battleStateIcons = [];
    public SceneObject[] m_battleStateCircles = [];
    [Optional] public UIEffectLoader? m_fxBattleState;
    public SceneObject m_battleMode;

    public void OnPlayerBattleStatusChanged(BattleStateTypes battleStateType)
    {
        // A state not named here gives -1, which matches no index, so every icon and circle goes
        // off.
        var slot = battleStateType switch
        {
            BattleStateTypes.Battle or BattleStateTypes.Battle_Manual => 0,
            BattleStateTypes.Caution => 1,
            BattleStateTypes.Limited => 2,
            BattleStateTypes.Safety => 3,
            _ => -1,
        };
        // The circles are read with the icons' index, so there must be at least as many of them.
        for (var i = 0; i < m_battleStateIcons.Length; i++)
            m_battleStateIcons[i].Active = m_battleStateCircles[i].Active = i == slot;

        if (slot == 0 && m_fxBattleState.Exists())
            m_fxBattleState.Play();
        if (battleStateType == BattleStateTypes.Battle_Manual)
            UIManager.instance.uiAlertWindow.ShowAlert(TextDataTable.instance.GetText(TextEnum.UI_PlayerStatus_4000023), AlertSeconds);
    }

    /// <summary>A fight ends the search for a party, except for the colosseum's. Whoever is on his way already goes on.</summary>
    public void OnPlayerBattleModeChanged(bool isBattleMode)
    {
        m_battleMode.Active = isBattleMode;
        // The battle mode check comes last because it is handed a message text; it runs only when
        // there is a search that could be cancelled.
        if (PartyMatchingManager.instance is { IsPartyMatching: true, PartyMatchingState: not PartyMatchingStateTypes.WaitMoveScene, PartyMatchType: not PartyMatchTypes.ArenaColosseum } matching
            && SceneManager.instance.CheckPlayerBattleMode(TextDataTable.instance.GetText(TextEnum.UI_PlayerStatus_15000169)))
            matching.RequestPartyMatchCancel(null);
    }

    private void FollowBattleState()
    {
        if (CharacterManager.instance.Player is var player && !player.Exists())
            return;

        var battle = player.Controllers.BattleStateController;
        // The second action undoes the first when m_ofCharacter is cleared, so both must name the
        // same handler.
        m_ofCharacter.Add(() => battle.OnBattleStateChangedEvent += OnPlayerBattleStatusChanged, () => battle.OnBattleStateChangedEvent -= OnPlayerBattleStatusChanged);
        m_ofCharacter.Add(() => battle.OnBattleModeChangedEvent += OnPlayerBattleModeChanged, () => battle.OnBattleModeChangedEvent -= OnPlayerBattleModeChanged);
        OnPlayerBattleStatusChanged(battle.BattleState);
        OnPlayerBattleModeChanged(battle.IsBattleMode);
    }
}
