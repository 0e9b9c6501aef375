/// <summary>What a dungeon's rule means for the selected character: whether it may enter, and if not, why.</summary>
public static class DungeonAccess
{
    public static E_REALM Realm => SceneDataTable.SelectedRealm;

    public static CharacterObjectData? Character => CharacterManager.instance.GetSelectedCharacterObjectData();

    public static TicketInfos Tickets => UserDataStorage.AccountInfo.Value.SelectedRealm?.TicketInfos ?? new();

    /// <summary>The rule of the map that the player is on.</summary>
    public static IndunRuleData? CurrentRule => IndunRuleDataTable.instance.GetItemFromPool(SceneManager.instance.CurrentScene?.SceneID ?? 0);

    public static int CompletedQuestGroup => QuestManager.instance.CompletedMainQuestGroupIndex.Value;

    /// <summary>The step and name of a main quest group; empty when there is no such group.</summary>
    public static string DescribeQuestGroup(int groupIndex) =>
        QuestGroupDataTable.instance.Get(groupIndex) is { } group ? QuestGroupDataTable.instance.GetMainQuestStepAndName(group).Trim() : "";

    extension(IndunRuleData rule)
    {
        /// <summary>An accepted quest leads here, so the entry is free.</summary>
        public bool ServesQuest => rule.IsAvailableOnQuests(Realm, QuestManager.instance.AcceptedQuestProcessDic.Keys);

        public bool MeetsQuests => rule.ServesQuest || rule.IsAvailableOnCompleteQuestGroup(Realm, CompletedQuestGroup);

        public bool MeetsLevel => rule.IsAvailableOnLevel(Character?.Level ?? 0);

        /// <summary>By level and quests.</summary>
        public bool IsUnlocked => rule.MeetsLevel && rule.MeetsQuests;

        /// <summary>The stats of the preset that the character will wear there.</summary>
        public StatusList PresetStatus => PresetHandler.GetCachedPresetStatusList(
            rule.PresetGroup > 0 ? PresetHandler.GetBindPreset(rule.PresetGroup).presetType : PresetHandler.CurrentPresetType);

        public int AttributeAttack => rule.PresetStatus.GetAttributeAttack(rule.attribute_type);

        public bool MeetsAttribute => rule.IsAvailableOnAttributeAttack(rule.AttributeAttack);

        /// <summary>By level, quests and attribute attack.</summary>
        public bool CanEnter => rule.IsUnlocked && rule.MeetsAttribute;

        public int OwnedTickets => Tickets.GetCount(rule.TicketType);

        public bool HasTickets => rule.OwnedTickets >= rule.TicketCountPerEnter;

        public bool HasClearTickets => Tickets.GetCount(E_TICKET_TYPE.DUNGEON_CLEAR) >= rule.CompleteTicketCountPerEnter;

        public QuestGroupData? RelatedQuestGroup => QuestGroupDataTable.instance.Get(rule.GetQuestGroupIndexRelated(Realm));

        /// <summary>Where its tickets are sold; null for those that are not.</summary>
        public ShopItemKey? TicketProduct => rule.IndunType switch
        {
            IndunTypes.Party => rule.IsEvent ? ShopItemKey.BuyTicketEventAttributeDungeon : ShopItemKey.BuyTicketEliteDungeon,
            IndunTypes.PartyRaid => rule.IsEvent ? ShopItemKey.BuyTicketEventRaidDungeon : ShopItemKey.BuyTicketDungeonPartyRaid,
            IndunTypes.HolyWar => ShopItemKey.BuyTicketHolyWar,
            IndunTypes.Single => ShopItemKey.BuyTicketDungeon,
            _ => null,
        };

        /// <summary>The quest or else the level that is lacking, and below it the attribute attack; empty when nothing is.</summary>
        public string LockReason
        {
            get
            {
                var reason = !rule.MeetsQuests ? DescribeQuestGroup(rule.GetQuestGroupIndexCondition(Realm))
                    : !rule.MeetsLevel ? TextEnum.Dungeon_NeedsLevel.Text(rule.LevelCondition)
                    : "";
                return rule.MeetsAttribute ? reason : $"{reason}\n{TextEnum.Dungeon_NeedsAttribute.Text()}".TrimStart('\n');
            }
        }
    }
}

/// <summary>Texts and notices of the dungeons.</summary>
public static class DungeonText
{
    /// <summary>Tells the player why not.</summary>
    /// <returns>Always false, for the check that failed.</returns>
    public static bool Refuse(TextEnum reason) => Refuse(reason.Text());

    /// <inheritdoc cref="Refuse(TextEnum)"/>
    public static bool Refuse(string reason)
    {
        UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE.Text(), reason);
        return false;
    }

    public static void Ask(TextEnum title, TextEnum question, Action onOk) => UI_BMessageBox.ShowOkCancel(title, question).WhenClosed(answer =>
    {
        if (answer == DialogResults.Ok)
            onOk();
    });

    /// <summary>The tickets owned of the most that come by themselves; green when there are more.</summary>
    public static string Tickets(E_TICKET_TYPE type, string separator = " / ")
    {
        var (count, most) = (DungeonAccess.Tickets.GetCount(type), DungeonAccess.Tickets.GetMaxCount(type));
        return count > most ? $"<color=#3dff00ff>{count}</color>{separator}{most}" : $"{count}{separator}{most}";
    }

    /// <summary>As <see cref="Tickets"/>, but the count alone for tickets that do not come by themselves.</summary>
    public static string TicketsOrCount(E_TICKET_TYPE type) =>
        DungeonAccess.Tickets.GetMaxCount(type) == 0 ? $"{DungeonAccess.Tickets.GetCount(type)}" : Tickets(type);

    /// <param name="minutes">In place of the text with minutes and seconds when the minutes are whole.</param>
    public static string TimeText(int seconds, TextEnum text, TextEnum minutes) =>
        seconds % 60 == 0 ? minutes.Text(seconds / 60) : text.Text(seconds / 60, seconds % 60);

    /// <summary>For whoever listens to the schedules.</summary>
    public static void ShowIfEventChanged()
    {
        if (EventDungeonManager.instance.HasChanged)
            ShowEventChanged();
    }

    public static void ShowEventChanged() => UI_SystemMessage.Show(TextEnum.Dungeon_EventChanged, useQueue: false, playTime: 5);
}
