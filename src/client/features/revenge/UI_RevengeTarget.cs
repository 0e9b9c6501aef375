/*
 * Shows one killer on the play screen with his distance or a status text, and turns a press into a
 * pursuit or an explanation. WhenStarted keeps it active only in field scenes and listens for
 * conflict changes. Outside a running conflict two routines work: Check redraws from the store
 * every second, and Refresh requests news of the shown killer every three seconds. They share
 * m_KillerInfo, which UpdateView sets. A short press goes on to UI_Revenge, a longer one opens the
 * tooltip.
 */
using System.Collections;
using System.Numerics;
using Engine;

/// <summary>On the play screen: the last killer, or whom the player pursues, with the way to him.</summary>
[PlainTemplate(false)]
public sealed class UI_RevengeTarget : UIBase
{
    private const int NameWidth = 6;
    private const float SecondsToExplain = 1;

    private readonly Wait m_refreshWait = Wait.Seconds(3), m_checkWait = Wait.Seconds(1);
    /// <summary>
    /// The distance now in the label, or -1 while it holds another text, so that the next distance
    /// is written in any case.
    /// </summary>
    private int m_appliedDistance = -1;
    /// <summary>
    /// When the press began, or -1 if none is pending. EachFrame and OnPointerUp both reset it, so
    /// one press gives either the tooltip or a click.
    /// </summary>
    private double m_DownStartTime = -1;
    private RevengeInformation m_RevengeInfo = null!;
    private RevengeTargetInfo? m_KillerInfo;
    private CharacterObject? m_killer;

    public SceneObject container;
    public Button button_revenge;
    public SceneObject disable;
    public Label m_userId;
    public Label m_distance;

    private static bool IsConnected => NetworkManager.instance.GameServerConnector?.Session?.IsConnect() == true;

    public void OnPointerDown() => m_DownStartTime = Clock.RealTime;

    public void OnPointerUp()
    {
        if (m_DownStartTime < 0)
            return;
        m_DownStartTime = -1;
        OnClick();
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        if (SceneManager.instance.CurrentScene?.Type != SceneData.SceneType.Field)
        {
            Owner.Active = false;
            return;
        }

        m_RevengeInfo = UserDataStorage.RevengeInfo.Value;
        WhileAlive.Add(ConflictManager.instance.OnConflictStateChanaged, OnConflictStateChanged);
        // Applies the present state without waiting for a change; this call also starts the
        // routines for the first time.
        OnConflictStateChanged(E_FIELD_CONFLICT.NONE, ConflictManager.instance.CurrentConflictStateType);
    }

    protected override void EachFrame()
    {
        if (m_DownStartTime < 0 || Clock.RealTime - m_DownStartTime <= SecondsToExplain)
            return;

        m_DownStartTime = -1;
        SkillTooltipManager.instance.Show(
            -1, -1, TextEnum.UI_Revenge_212.Text(), TextEnum.UI_Revenge_213.Text(), UI_PlayActionButtons.SkillTooltipPositionClassType.Tooltip_UI_Revenge);
    }

    /// <summary>A conflict has enemies enough.</summary>
    private void OnConflictStateChanged(E_FIELD_CONFLICT type, E_CONFLICT_EVENT_STATE state)
    {
        // Without this, a change between two states outside a conflict would start a second pair
        // of routines beside the first.
        StopRoutines();
        Owner.Active = state != E_CONFLICT_EVENT_STATE.IN_PROGRESS;
        if (!Owner.Active)
            return;

        container.Active = false;
        StartRoutine(Refresh());
        StartRoutine(Check());
    }

    private IEnumerator Refresh()
    {
        while (true)
        {
            yield return m_refreshWait;
            if (m_KillerInfo is not null && IsConnected)
                PacketFlow_PVP.CS_RevengeList(m_KillerInfo.CharacterNumber, false);
        }
    }

    private IEnumerator Check()
    {
        while (true)
        {
            if (IsConnected)
                UpdateView();
            yield return m_checkWait;
        }
    }

    private void UpdateView()
    {
        // The last killer goes before the pursued one; 0 means that there is neither.
        var number = m_RevengeInfo.LastKiller is { CharacterNumber: not 0 } last ? last.CharacterNumber : m_RevengeInfo.RevengeTargetCharacterNumber;
        m_KillerInfo = number == 0 ? null : m_RevengeInfo.GetKillerInfo(number);
        container.Active = m_KillerInfo is not null;
        if (m_KillerInfo is null)
        {
            // The number is known but the details are not, so they are requested, again on each
            // pass, and the container stays hidden until they are there.
            if (number != 0)
                PacketFlow_PVP.CS_RevengeList(number, false);
            return;
        }

        m_userId.Text = UtilCode.Truncate(m_KillerInfo.CharacterNickName, NameWidth);
        var isSomewhere = m_KillerInfo.sceneIndex >= 1;
        button_revenge.Interactable = isSomewhere;
        disable.Active = !isSomewhere;
        if (!isSomewhere)
            ShowText("");
        else if (!SceneDataTable.instance.CheckRevenge(m_KillerInfo.sceneIndex))
            ShowText(TextEnum.UI_Revenge_15000192.Text());
        else if (FindKiller(number) is var killer && killer.Exists() && CharacterManager.instance.Player is var player && player.Exists())
            ShowDistance((int)Vector3.Distance(player.Owner.Position, killer.Owner.Position));
        else
            ShowText(TextEnum.UI_Revenge_15000191.Text());
    }

    private CharacterObject? FindKiller(long number)
    {
        // The object found is kept between passes and looked up again only when it is gone or
        // belongs to another killer.
        if (!m_killer.Exists() || m_killer.CharacterData.CharacterNumber != number)
            m_killer = CharacterManager.instance.GetCharacterObject(number);
        return m_killer;
    }

    private void ShowText(string text) => (m_appliedDistance, m_distance.Text) = (-1, text);

    private void ShowDistance(int distance)
    {
        // The text is rebuilt only when the whole number changes: 12.7 and then 12.2 both stay
        // 12m.
        if (distance != m_appliedDistance)
            (m_appliedDistance, m_distance.Text) = (distance, $"{distance}m");
    }

    private void OnClick()
    {
        if (m_KillerInfo is not { } killer)
            return;
        // Already pursued and present, he is followed without a question; otherwise RequestRevenge
        // makes the checks and asks.
        if (killer.CharacterNumber == m_RevengeInfo.RevengeTargetCharacterNumber && FindKiller(killer.CharacterNumber).Exists())
            UI_Revenge.FollowRevengeTarget(killer);
        else
            UI_Revenge.RequestRevenge(killer.CharacterNumber);
    }
}
