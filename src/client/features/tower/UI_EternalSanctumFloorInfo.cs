/*
 * Fills the panel for the selected floor, in one half for the lone player and one for the guilds.
 * UpdateView reads the selection from the shared tower data, so it has to be called after each
 * change of selection; with none it blanks the panel. Each half looks up its own rule for the
 * floor and falls back to its empty state when there is none. The guild half has three faces:
 * locked, off and on. Both ways of entering go up to the page, while choosing a floor for the
 * guild is sent to the server from here.
 */
using Engine;
using static EternalSanctumData;
using static EternalSanctumRewardData;
using Difficulty = QuestManager.QuestDifficultyLevel;

/// <summary>The selected floor: what it asks and gives, and below it what the guilds do there.</summary>
public sealed class UI_EternalSanctumFloorInfo : BComponent
{
    /// <summary>
    /// One list for the first clear and one for later ones, in the order of m_ScrollViewReward.
    /// SetReward empties and refills the same two lists.
    /// </summary>
    private readonly List<RewardItem>[] m_ScrollViewDataSourceReward = [[], []];

    public Label m_textFloor;
    public Label m_textDifficulty;
    public Label m_textAttackReq;
    public Label m_textDefenseReq;
    public SceneObject m_AttributeAttackReqGO;
    public LocaleText m_textAttributeAttackTitle;
    public Label m_textAttributeAttackReq;
    public Button m_btnEnter;
    public SceneObject[] m_TagGetFirstRewards = [];
    public SceneObject m_guildOn;
    public SceneObject m_guildOff;
    public Label m_text_try_state;
    public SceneObject m_btn_select_floor;
    public SceneObject m_btn_challenge_floor;
    public SceneObject m_btn_impossible;
    public Label m_text_member_count;
    public SceneObject m_lock_container;
    public SceneObject m_normal_container;
    public Label m_LockText;
    public UI_EternalSanctumFloorInfo_OwnerGuild m_ownerGuildInfo;

    /// <summary>For taking the floor, and for trying.</summary>
    public UI_ItemSlotHolder[] m_rewardSlots = [];

    /// <summary>Of the first clear, and of later ones.</summary>
    public UI_ScrollViewTemplate[] m_ScrollViewReward = [];

    private static EternalSanctumInformation Tower => UserDataStorage.EternalSanctumInfo.Value;

    private UI_EternalSanctum Screen => Owner.GetAbove<UI_EternalSanctum>()!;

    /// <summary>
    /// Floors closed to guilds by configuration. If the entry is missing the comparison with true
    /// fails, and no floor is blocked.
    /// </summary>
    private static bool IsBlocked => CommonConfigDataTable.instance.GetItemFromPool("TowerGuildBlockFloor")?.IntArrayValue.Contains(Tower.selected_floor) == true;

    public void InitUI()
    {
        m_textFloor.Text = "-";
        InitUI_Single();
        InitUI_Guild(false);
    }

    public void UpdateView()
    {
        if (Tower.selected_floor < 1)
        {
            InitUI();
            return;
        }
        m_textFloor.Text = $"{Tower.selected_floor}";
        UpdateView_Single();
        UpdateView_Guild();
    }

    public void OnClick_Enter() => Screen.OnClick_Enter(IndunTypes.EternalSanctum_Single);

    public void OnClick_SelectFloor()
    {
        // Taken at the click, so that the floor sent after OK is the one named in the question,
        // even if the selection changes meanwhile.
        var (tower, floor) = (Tower.SelectedAttributeType, Tower.selected_floor);
        var question = TextEnum.TOWER_MSG_32.Text(TowerLooks.NameOf(tower, floor));
        var box = UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK.Text(), NounSubstitutionUtil.instance.Do(question).text);
        if (box.Exists())
            box.OnOK = () => PacketFlow_EternalSanctum.Send_CS_GuildTowerPick(tower, floor);
    }

    public void OnClick_ChallengeFloor()
    {
        // Matching for party play stops the challenge here, before the page makes its own checks
        // on parties and matching.
        if (PartyPlayManager.instance.IsMatching)
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.BATTLEFIELD_MSG_115);
        else
            Screen.OnClick_Enter(IndunTypes.EternalSanctum_Guild);
    }

    public void OnClick_Impossible() => UI_BMessageBox.Show(TextEnum.PVP_OK, Tower.bGuildTowerDisable ? TextEnum.TOWER_MSG_42 : TextEnum.TOWER_MSG_31);

    public void OnClick_Help()
    {
        TextEnum[] lines = [TextEnum.TOWER_MSG_06, TextEnum.TOWER_MSG_07, TextEnum.TOWER_MSG_08, TextEnum.TOWER_MSG_09];
        UI_BMessageBox_Help.Show(TextEnum.TOWER_MSG_05.Text(), string.Join("\n", lines.Select(static line => line.Text())), Align.Left, useSign: true);
    }

    public void OnClick_GuildRewardInfo() => UIManager.instance.GetOrNew<UI_EternalSanctumRewardInfo_Popup>().Init();

    protected override void WhenEnabled()
    {
        foreach (var slot in m_rewardSlots)
            slot.SetOnClick(TowerLooks.ExplainReward);
        // An item of another kind becomes null through the cast, and ExplainReward accepts that.
        foreach (var list in m_ScrollViewReward)
            list.SetOnClickSlot(static (_, item) => TowerLooks.ExplainReward(item as ItemClient));
    }

    private void InitUI_Single()
    {
        // Colour is reset along with the text, so a dash does not keep the colour of the floor
        // shown before.
        foreach (var label in (Label[])[m_textDifficulty, m_textAttackReq, m_textDefenseReq, m_textAttributeAttackReq])
            (label.Text, label.Color) = ("-", QuestManager.instance.GetDifficultyTextColor(Difficulty.Hard));
        m_btnEnter.Interactable = false;
        // A null row empties the list, so no reward of an earlier floor stays in view.
        SetReward(RewardWhy.single_first_time, null);
        SetReward(RewardWhy.single_repeat, null);
        m_TagGetFirstRewards.ShowAll(false);
    }

    private void UpdateView_Single()
    {
        if (Tower.GetFloorData(IndunTypes.EternalSanctum_Single) is not { } rule)
        {
            InitUI_Single();
            return;
        }

        // The tower without an attribute has no attribute attack to ask for, so that line is
        // hidden.
        m_AttributeAttackReqGO.Active = Tower.SelectedAttributeType != E_ATTRIBUTE_OPTION_TYPE.NONE;
        DungeonLooks.ShowAttributeNeed(m_textAttributeAttackTitle, m_textAttributeAttackReq, rule);
        // The strength comes from the preset bound to this rule. The same whole numbers feed the
        // two comparisons and the difficulty, so these agree with each other.
        var (attack, defence) = ((int)rule.PresetStatus.totalAttackPoint, (int)rule.PresetStatus.totalDefencePoint);
        DungeonLooks.ShowNeed(m_textAttackReq, attack, rule.power_min, rule.power_max);
        DungeonLooks.ShowNeed(m_textDefenseReq, defence, rule.defence_min, rule.defence_max);
        DungeonLooks.ShowDifficulty(m_textDifficulty, UtilCode.GetDungeonDifficultyLevel(attack, defence, rule.AttributeAttack, rule));
        m_btnEnter.Interactable = Tower.CanEnter(IndunTypes.EternalSanctum_Single);
        SetRewardData(rule, RewardWhy.single_first_time);
        SetRewardData(rule, RewardWhy.single_repeat);
        // Marks the first rewards as taken: with 7 floors cleared the tag shows on floor 7 and not
        // on floor 8.
        m_TagGetFirstRewards.ShowAll(Tower.cleared_floor >= Tower.selected_floor);
    }

    private void InitUI_Guild(bool active)
    {
        // When locked, neither face is touched, as the container around them is hidden.
        if (!DoGuildModeLocked())
            (m_guildOn.Active, m_guildOff.Active) = (active, !active);
    }

    /// <summary>
    /// Not a mere question: it also switches between the locked and the normal container, so
    /// calling it brings the panel up to date.
    /// </summary>
    private bool DoGuildModeLocked()
    {
        var limits = UserDataStorage.ContentLimitInfo.Value;
        var isLocked = limits.IsContentLock(E_CONTENT_TYPE.TOWER_GUILD, 0, 0);
        if (isLocked)
            m_LockText.Text = limits.GetLockText(E_CONTENT_TYPE.TOWER_GUILD);
        // A second cause of locking, besides the content limit. It leaves the lock text alone, as
        // that text is written for the limit.
        isLocked |= ClientConfigDataTable.instance.FindIntValue("TowerGuildLock", 0) == 1;
        (m_lock_container.Active, m_normal_container.Active) = (isLocked, !isLocked);
        return isLocked;
    }

    private void UpdateView_Guild()
    {
        // The tests run from the widest to the narrowest: guild mode locked, then this floor
        // without a rule or blocked, then the state of the player's guild.
        if (DoGuildModeLocked())
            return;
        if (Tower.GetFloorData(IndunTypes.EternalSanctum_Guild) is not { } rule || IsBlocked)
        {
            InitUI_Guild(false);
            return;
        }

        InitUI_Guild(true);
        m_ownerGuildInfo.UpdaveView();
        var state = Tower.GetFloorChallengeState();
        // Only states that need an explanation have a text. For different_floor it names the floor
        // the guild holds, and stays empty if that cannot be found.
        m_text_try_state.Text = state switch
        {
            FloorChallengeState.no_guild => TextEnum.TOWER_MSG_13.Text(),
            FloorChallengeState.no_guild_floor => TextEnum.TOWER_MSG_14.Text(),
            FloorChallengeState.different_floor when Tower.GetMyGuildOwnedEternalSanctumData() is { } tower =>
                TextEnum.TOWER_MSG_15.Text(TowerLooks.NameOf(tower.AttributeType, tower.my_guild_floor)),
            _ => "",
        };
        // The challenge button and the member count go together. Each button belongs to a single
        // state, so at most one of the three is shown.
        m_btn_challenge_floor.Active = m_text_member_count.Owner.Active = state == FloorChallengeState.can_challenge;
        m_btn_select_floor.Active = state == FloorChallengeState.can_select_floor;
        m_btn_impossible.Active = state == FloorChallengeState.limit_floor;
        m_text_member_count.Text = TextEnum.TOWER_MSG_30.Text(Tower.my_guild_try_member, UserDataStorage.GuildInfo.Value.MemberListCount);
        SetRewardData(rule, RewardWhy.guild_occupy_try);
        SetRewardData(rule, RewardWhy.guild_occupy_success);
    }

    /// <summary>
    /// Rewards are found by the map of the rule, not by the floor number, which is why the single
    /// and the guild rule are passed separately.
    /// </summary>
    private void SetRewardData(IndunRuleData floorRow, RewardWhy why) => SetReward(why, EternalSanctumDataTable.instance.GetReward(floorRow.RefMapIndex, why));

    private void SetReward(RewardWhy why, EternalSanctumRewardData? row)
    {
        if (why is RewardWhy.guild_occupy_success or RewardWhy.guild_occupy_try)
        {
            // The position is the distance from guild_occupy_success, so taking the floor is slot
            // 0. The order of the enum and of the slots must match; the same holds for the lists
            // below, counted from single_first_time.
            m_rewardSlots[why - RewardWhy.guild_occupy_success].UpdateView(TowerLooks.RewardOf(row));
            return;
        }

        var items = m_ScrollViewDataSourceReward[why - RewardWhy.single_first_time];
        items.Clear();
        // An item makes a list of one, and a package is opened into its contents. Other reward
        // types, like a null row, leave the list empty.
        if (row?.reward_type == E_REWARD_TYPE.ITEM && TowerLooks.RewardOf(row) is { } item)
            items.Add(item);
        else if (row?.reward_type == E_REWARD_TYPE.PACKAGE)
            items.AddRange(RewardItem.CreateRewardItems(new RewardInformation(row.reward_type, row.reward_ref_index, row.reward_amount), TowerLooks.PlayerClass, getDetailList: true, sorting: true));
        // Handed over even when empty, or the view would go on showing the former floor's rewards.
        m_ScrollViewReward[why - RewardWhy.single_first_time].SetData(items);
    }
}

/// <summary>The guild that holds the selected floor, and the player's while it fights for it.</summary>
public sealed class UI_EternalSanctumFloorInfo_OwnerGuild : BComponent
{
    public Image m_imgOwnerGuildRealm;
    public Label m_textOwnerGuild;
    public Label m_textOwnerGuildScore;
    public SceneObject m_myGuildInfo;
    public Image m_imgMyGuildRealm;
    public Label m_textMyGuild;
    public Label m_textMyGuildScore;

    public void UpdaveView()
    {
        var tower = UserDataStorage.EternalSanctumInfo.Value;
        var owner = tower.GetFloorOwnerInfo(tower.selected_floor);
        // Hidden without an owner, since EmblemOf would give a Tarsk emblem even then.
        m_imgOwnerGuildRealm.Owner.Active = owner is not null;
        if (owner is null)
            (m_textOwnerGuild.Text, m_textOwnerGuildScore.Text) = (TextEnum.UI_ETERNALSANCTUMFLOORINFO_OWNERGUILD_NO_GUILD.Text(), "");
        else
            Show(m_imgOwnerGuildRealm, m_textOwnerGuild, m_textOwnerGuildScore, owner.realm, owner.level, owner.guild_name, owner.score);

        m_myGuildInfo.Active = tower.GetFloorChallengeState() == FloorChallengeState.can_challenge;
        // The pattern merely names the guild; what decides is whether the block was switched on
        // just above.
        if (m_myGuildInfo.Active && UserDataStorage.GuildInfo.Value.Guild is var own)
            Show(m_imgMyGuildRealm, m_textMyGuild, m_textMyGuildScore, DungeonAccess.Realm, own.guildLevel, own.guildName, tower.my_guild_score);
    }

    public void OnClick_MyGuildInfo() => PacketFlow_EternalSanctum.CS_IndunTowerMemberPointInfo();

    private static void Show(Image realmImage, Label nameLabel, Label scoreLabel, E_REALM realm, int level, string name, long score)
    {
        realmImage.Sprite = TowerLooks.EmblemOf(realm);
        nameLabel.Text = $"Lv{level} {name}";
        // The score is written with grouped digits and no decimals, so 1234567 appears as
        // 1,234,567 where the comma is the separator.
        scoreLabel.Text = TextEnum.UI_ETERNALSANCTUMFLOORINFO_OWNERGUILD_SCORE_FORMAT.Text($"{score:n0}");
    }
}
