/*
 * Shows one character's attack and defence totals with its full stat list, and refreshes them as
 * that character changes. SetDataSource picks the character and fills m_StatusLayoutGroup. Status
 * and actor events lead through OnStatusChanged to RefreshAll at once, while state events only
 * raise a flag that EachFrame turns into a refresh. A preset change reaches Refresh here, and the
 * stat list through the group's own subscription.
 */
using Engine;

/// <summary>A character's totals and all its stats. It is a part of other screens, and keeps itself current.</summary>
public class UI_CharacterDetailInfoV2 : UIPopup
{
    private CharacterObjectData? m_Data;
    /// <summary>
    /// Raised by state events and lowered by RefreshAll. EachFrame reads it, so several events
    /// between two frames cost one rebuild of the stat list.
    /// </summary>
    private bool m_InvokeRefreshAllOnEnable;
    private bool isEnableClose = true;

    public UI_StatusLayoutGroup m_StatusLayoutGroup;
    [Optional] public Label? m_TotalAttackPoint, m_TotalDefencePoint;
    [Optional] public UI_AwakenAddStatusTab? m_AwakenAddStatusTab;
    [Optional] public SceneObject? m_CloseButton;

    public XAction OnClosed { get; } = new();

    public override void OnAwake()
    {
        WhileAlive.Add(PresetHandler.OnPresetIndexUpdated, Refresh);
        WhileAlive.BindStatus(OnStatusChanged);
        // Without a player there is no StateController to listen to, so the preset and status
        // bindings are made before this exit.
        if (CharacterManager.instance is var characters && (!characters.Exists() || !characters.Player.Exists()))
            return;

        var states = characters.Player.Controllers.StateController;
        foreach (var change in new[] { states.OnAddState, states.OnRemoveState, states.OnUpdateState })
            WhileAlive.Add(change, (_, _) => m_InvokeRefreshAllOnEnable = true);
    }

    public void SetDataSource(CharacterObjectData? data)
    {
        if (data is null)
            return;

        m_Data = data;
        if (m_AwakenAddStatusTab.Exists())
            m_AwakenAddStatusTab.SetCharacterIndex(data.CharacterTableIndex);
        m_StatusLayoutGroup.Initialize(data, usePet: false);
        Refresh(0);
    }

    /// <param name="enable">False leaves the back key to the page.</param>
    public void SetEnableClose(bool enable) => m_CloseButton.ShowIf(isEnableClose = enable);

    public void Refresh(int presetIndex)
    {
        // The index goes unused; the parameter is there to fit the preset event. The stat list
        // isn't touched here, RefreshAll does both.
        if (m_Data is null)
            return;

        m_TotalAttackPoint.Write(StringUtil.StringThousandsSeperate(m_Data.TotalAttack));
        m_TotalDefencePoint.Write(StringUtil.StringThousandsSeperate(m_Data.TotalDefence));
    }

    public void RefreshAll()
    {
        m_InvokeRefreshAllOnEnable = false;
        Refresh(0);
        m_StatusLayoutGroup.Refresh(0);
    }

    public void OnClickClose()
    {
        SetActiveObject(false);
        OnClosed.DoEach();
    }

    public void OnClick_Help(int helpKey) => UtilCode.ShowHelp(helpKey);

    public override bool OnDownBackButton()
    {
        if (isEnableClose)
            OnClickClose();
        else
            UIManager.instance.uiGameSystemTopBar.OnClickPrevButton();
        return true;
    }

    protected override void WhenEnabled() => WhileShown.Add(PacketFlow_Actor.OnActorStatusChanged, OnActorStatusChanged);

    // States come and go several at a time, and the stats follow them only afterwards.
    protected override void EachFrame()
    {
        if (m_InvokeRefreshAllOnEnable)
            RefreshAll();
    }

    private void OnStatusChanged(long characterNumber)
    {
        // With no character set the right side is null, which equals no number, so nothing is
        // refreshed.
        if (characterNumber == m_Data?.CharacterNumber)
            RefreshAll();
    }

    private void OnActorStatusChanged(uint actorId)
    {
        // An actor that isn't a character becomes null in the cast and is passed over.
        if (ActorManager.instance.Get(actorId) as CharacterObject is var character && character.Exists())
            OnStatusChanged(character.CharacterData.CharacterNumber);
    }
}
