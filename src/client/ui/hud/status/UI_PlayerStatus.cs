/*
 * Mirrors the player's data into labels and gauges. WhenEnabled subscribes to the sources that
 * don't depend on a character, then Initialize fills m_ofCharacter with those that do. Level, name
 * and title share one row, so a change to any of them goes through WriteInNameRow, which lays the
 * row out again. Health changes also drive the screen's shared warning, which is released when the
 * panel is destroyed.
 */
using Engine;

/// <summary>The player's emblem, name, level, health and experience. It also raises the warning of low health.</summary>
[PlainTemplate(false)]
public sealed partial class UI_PlayerStatus : UIBase
{
    private const float LevelupEffectDelay = 0.2f;

    /// <summary>
    /// Holds what is tied to one character. It is cleared at the start of Initialize and on
    /// disabling, so a second Initialize doesn't double the handlers.
    /// </summary>
    private readonly Subscriptions m_ofCharacter = new();
    private readonly BHorizontalLayoutGroup m_playerNamesInfoLayout = new() { m_space = 7, m_childAlignment = Align.Left };
    /// <summary>
    /// The last level and experience are kept because CalcExp needs both, while each event brings
    /// only one.
    /// </summary>
    private int m_cacheLevel = 1;
    private long m_cacheExp;

    public UI_GaugeSimplePro m_uiGaugeHP;
    public UI_Gauge m_uiGaugeExp;
    public Label m_uiCharacterLevel;
    public Label m_uiCharacterName;
    public Image m_uiCharacterIcon;

    /// <summary>0 shows the player; with any other value the panel waits for <see cref="Initialize"/>.</summary>
    public int m_targetPlayerIndex;
    public UI_ButtonState m_ButtonState;
    [Optional] public UIEffectLoader? m_fxLevelup;
    public Label m_txtCharacterTitle;
    public SceneObject m_lowVigorAlert;
    public SceneObject m_Party;
    [Optional] public Label? m_PartyText;

    public void Initialize(CharacterObject characterObject)
    {
        var data = characterObject.CharacterData;
        // The old character is let go first. The gauge is then set directly, so that the next blow
        // is measured from this character's health and not from the previous one's.
        m_ofCharacter.Clear();
        (m_uiGaugeHP.CurValue, m_uiGaugeHP.MaxValue) = ((int)data.Health.Value, (int)data.MaxHealth.Value);
        UpdateView_Character(data.CharacterTableIndex);
        m_ofCharacter.Bind(data.Health, (health, _) => OnChangeHealth(health));
        m_ofCharacter.Bind(data.MaxHealth, (maxHealth, _) => OnChangeMaxhealth(maxHealth));
        m_ofCharacter.Bind(data.LevelChanged, (level, _) => OnChangeLevel(level));
        m_ofCharacter.Bind(data.Exp, (exp, _) => OnChangeExp(exp));
        OnChangeLevel(data.Level);
        FollowBattleState();
        m_ofCharacter.Add(PacketFlow_Title.OnTitleChanged, packetflow_TitleChanged);
        UpdateView_CharacterTitle();
        // All three party events end in ShowPartyMarker, which asks the manager and ignores the
        // squad passed in.
        m_ofCharacter.Add(PartyManager.instance.OnPlayerJoinSquad, OnPlayerJoinParty);
        m_ofCharacter.Add(PartyManager.instance.OnUpdatePlayerSquad, OnPlayerJoinParty);
        m_ofCharacter.Add(PartyManager.instance.OnPlayerLeaveSquad, OnPlayerLeaveParty);
        ShowPartyMarker();
    }

    public void OnChangeHealth(float health)
    {
        // Must run before the gauge is overwritten, because its old value tells how large the loss
        // was. Once the holy war is over, health no longer touches the warning.
        if (!ConflictManager.instance.IsHolyWarOver)
            HeathWarning(m_uiGaugeHP.CurValue, health, m_uiGaugeHP.MaxValue);
        m_uiGaugeHP.CurValue = (int)health;
        m_uiGaugeHP.UpdateView();
    }

    public void OnChangeMaxhealth(float maxHealth)
    {
        m_uiGaugeHP.MaxValue = (int)maxHealth;
        m_uiGaugeHP.UpdateView();
    }

    public void OnChangeLevel(int level)
    {
        // Restarts the delay, so several level changes within 0.2 seconds play the effect once.
        CancelTimer(PlayLevelupEffect);
        After(LevelupEffectDelay, PlayLevelupEffect);
        WriteInNameRow(m_uiCharacterLevel, $"{TextDataTable.instance.GetText(TextEnum.UI_PlayerStatus_15000168)}{level}");
        CalcExp(m_cacheLevel = level, m_cacheExp);
    }

    public void OnChangeExp(long exp) => CalcExp(m_cacheLevel, m_cacheExp = exp);

    public void CalcExp(int level, long exp)
    {
        // Takes the progress within the level and the level's size from the table. The upper bound
        // is held at 0 or more because Math.Clamp throws when the maximum is below the minimum. A
        // progress of 120 in a level of 100 shows as 100.
        CharacterLevelDataTable.instance.GetCurrentExp(level, exp, out var current, out var size);
        (m_uiGaugeExp.CurValue, m_uiGaugeExp.MaxValue) = (Math.Clamp(current, 0, Math.Max(size, 0)), size);
    }

    /// <summary>The warning begins with low health. One heavy blow neither begins nor ends it.</summary>
    public static void HeathWarning(float curHP, float nextHP, float maxHP)
    {
        var config = ClientConfigDataTable.instance;
        // Both settings are percentages of the maximum. With 30 for low health, 20 for damage and
        // a maximum of 1000, health under 300 raises the warning. At 300 or more, a heal or a loss
        // of up to 200 ends it, and a loss of 250 leaves it as it was. A maximum of 0 skips the
        // first test and so avoids the division.
        if (maxHP > 0 && nextHP / maxHP < config.FindIntValue("CrisisConditionLowHP", 0) / 100f)
            UIManager.instance.ScreenWarning.Lock(ScreenWarningTypes.LowHeath);
        else if (curHP - nextHP <= config.FindIntValue("CrisisConditionDamageOver", 100) / 100f * maxHP)
            UIManager.instance.ScreenWarning.Unlock(ScreenWarningTypes.LowHeath);
    }

    public void UpdateView_Character(int characterIndex)
    {
        // An index without a record leaves the icon unchanged.
        if (CharacterDataTable.instance.GetItemFromPool(characterIndex) is { } record)
            m_uiCharacterIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(record.IconClassEmblem + "_InGame");
    }

    public void UpdateView_CharacterTitle()
    {
        // A title index below 1 counts as no title. The label is then hidden, and the empty text
        // is still written so that the row is laid out without it.
        var title = CharacterManager.instance.GetSelectedCharacterObjectData() is { TitleIndex: >= 1 } data ? data.CharacterTitleData : null;
        m_txtCharacterTitle.ShowIf(title is not null);
        m_txtCharacterTitle.Color = title?.NameColor ?? Color.White;
        WriteInNameRow(m_txtCharacterTitle, title?.Name ?? "");
    }

    /// <summary>A long name with a title is drawn smaller, so that both stay within the panel.</summary>
    public void UpdateLayout()
    {
        m_playerNamesInfoLayout.Build();
        // Build has to come first, because it places the boxes that are measured here. The right
        // edge of the last visible box is set against the row's width: a row 300 wide whose last
        // box ends at 400 is scaled to 0.75, and a shorter one stays at 1.
        var (row, last) = (m_playerNamesInfoLayout.m_parent, m_txtCharacterTitle.Owner.Active ? m_txtCharacterTitle.Box : m_uiCharacterName.Box);
        row.Owner.LocalScale = new(MathF.Min(1, row.Width / (last.Place.X + last.Width)));
    }

    /// <summary>
    /// The arguments only signal a change; the answer is read from VigorInfo.
    /// </summary>
    public void UpdateVigorCondition(VigorConditionData? condition, ParameterType parameter) => m_lowVigorAlert.Active = UserDataStorage.VigorInfo.IsLowVigor;

    public void PlayLevelupEffect()
    {
        if (m_fxLevelup.Exists())
            m_fxLevelup.Play();
    }

    public void Flash()
    {
        TweenUIFader.Open(m_uiGaugeHP.rectTransform);
        TweenUIFader.Open(m_uiGaugeExp.rectTransform);
    }

    public void UpdateViewHPGaugeColor(Color color) => m_uiGaugeHP.UpdateImageGaugeColor(color);

    public void UpdateViewHPGaugeType(UI_GaugeSimplePro.GaugeTypes type) => m_uiGaugeHP.UpdateGaugeType(type);

    public void OnClickCharacterBattleInfo() => UIManager.instance.GetOrNewAsync<UI_CharacterBattleInfo>();

    public override void OnAwake()
    {
        // The parent and children must be set before the first text is written, since each write
        // runs UpdateLayout.
        m_playerNamesInfoLayout.m_parent = m_uiCharacterName.Box.Above!;
        m_playerNamesInfoLayout.m_child = [m_uiCharacterLevel.Box, m_uiCharacterName.Box, m_txtCharacterTitle.Box];
    }

    protected override void WhenEnabled()
    {
        WhileShown.Bind(UserDataStorage.AccountInfo, OnAccountInfoChanaged);
        WhileShown.Bind(UserDataStorage.VigorInfo.CurrentCondition, UpdateVigorCondition);
        WhileShown.Bind(IndicatorTarget.PlayerStatus, OnPlayerStatusIndicatorStateChanged);
        WhileShown.Add(PacketFlow_Awaken.On_SC_ChracterAwaken, OnCharacterAwaken);
        // Without a player yet, the character's part stays unfilled until someone calls
        // Initialize.
        if (m_targetPlayerIndex == 0 && CharacterManager.instance.Player is var player && player.Exists())
            Initialize(player);
    }

    protected override void WhenDisabled() => m_ofCharacter.Clear();

    // The glow goes with the scene. Its reason must go too, or the next panel could not raise it.
    protected override void WhenDestroyed()
    {
        // The manager may be gone already when everything is torn down.
        if (UIManager.instance.Exists())
            UIManager.instance.ScreenWarning.Unlock(ScreenWarningTypes.LowHeath);
    }

    /// <summary>
    /// The order counts: the box is fitted to the new text, and only then can the layout use its
    /// width.
    /// </summary>
    private void WriteInNameRow(Label label, string text)
    {
        label.Text = text;
        label.FitToText();
        UpdateLayout();
    }

    private void OnAccountInfoChanaged(AccountInformation accountInfo, ParameterType p)
    {
        // Without a selected realm the name is empty, and the crash reporter gets that empty name
        // as well.
        var nickName = accountInfo.SelectedRealm?.NickName ?? "";
        WriteInNameRow(m_uiCharacterName, nickName);
        CrashReporter.instance.SetUserId(nickName);
    }

    private void OnPlayerStatusIndicatorStateChanged(IndicatorState indicatorState) => m_ButtonState.SetIndicatorState(indicatorState);

    private void OnCharacterAwaken(int awakenCharacterIndex) => UpdateView_Character(awakenCharacterIndex);

    private void packetflow_TitleChanged(long characterNumber, int titleIndex) => UpdateView_CharacterTitle();

    private void OnPlayerJoinParty(Squad party) => ShowPartyMarker();

    private void OnPlayerLeaveParty(Squad? squad) => ShowPartyMarker();

    /// <summary>Nobody is a party alone.</summary>
    private void ShowPartyMarker() => m_Party.Active = PartyManager.instance.CanShowPlayerSquadList;
}
