/*
 * Queues notices of rewards and quest items and shows them one at a time, in a single view or in a
 * row of items. The setters only fill the queue, except that a new quest item also tries to show
 * at once; otherwise EachFrame calls ShowNext, which takes the first entry when both views are
 * inactive. While something more important is on the screen, GiveWay hides the views and puts a
 * single notice back in front.
 */
using System.Text;
using Engine;

/// <summary>Shows what the player gets in the field, one notice after the other.</summary>
public sealed class UI_AlarmManager : UIBase
{
    public class AlarmItemBase
    {
        /// <summary>Seconds on the screen.</summary>
        public float delay { get; init; } = DEFAULT_ALARM_CLOSE_DELAY;
    }

    /// <summary>One kind of item.</summary>
    public sealed class AlarmItemData : AlarmItemBase
    {
        public E_REWARD_TYPE eType { get; init; }
        public int itemIndex { get; init; }
        /// <summary>
        /// Together with the icon name it tells whether a quest item is the same one again, so it
        /// stays fixed while the formatted name changes.
        /// </summary>
        public string itemName { get; init; } = "";

        /// <summary>The name as it is shown; for a quest, with what is still missing.</summary>
        public string formattedItemName { get; set; } = "";
        public string iconName { get; init; } = "";
        public int count { get; init; }
        public int grade { get; init; }
    }

    /// <summary>Items side by side.</summary>
    public sealed class AlarmItemData_ItemDataList : AlarmItemBase
    {
        public RewardItem[] rewards { get; init; } = [];
    }

    public const float DEFAULT_ALARM_CLOSE_DELAY = 1;
    public const float QUEST_ALARM_CLOSE_DELAY = 3;

    /// <summary>
    /// New entries go to the end. Only a notice that had to give way returns to the front.
    /// </summary>
    private readonly LinkedList<AlarmItemBase> m_rewardQueue = [];
    private UI_AlarmGetItem? m_alarmGetItem;
    private UI_AlarmGetItem_TitleType? m_alaramGetItem_TitleType;
    /// <summary>
    /// What the single view shows now. It has already left the queue, and it is null once the view
    /// has closed or given way.
    /// </summary>
    private AlarmItemData? currentItemData;

    /// <summary>What a kill gave, in one notice.</summary>
    public void SetFieldItemGet(Reward[] rewards)
    {
        var shown = new List<RewardItem>();
        foreach (var reward in rewards)
        {
            // A reward that yields no item is left out, and if none remains no notice is queued.
            if (InvenItemClient.Create(ItemDataTable.instance.GetItemFromPool(reward.refIndex)) is not { } item)
                continue;

            item.stack_count = (int)reward.amount;
            shown.Add(RewardItem.CreateRewardItem(item));
        }
        if (shown.Count > 0)
            m_rewardQueue.AddLast(new AlarmItemData_ItemDataList { rewards = [.. shown] });
    }

    public void SetFieldItemGet(Reward reward)
    {
        var item = ItemDataTable.instance.GetItemFromPool(reward.refIndex);
        if (item.IsNull)
            return;

        m_rewardQueue.AddLast(new AlarmItemData
        {
            eType = reward.type,
            itemIndex = item.Index,
            itemName = item.ItemName,
            formattedItemName = item.ItemName,
            iconName = item.IconName,
            count = (int)reward.amount,
            grade = item.grade,
        });
    }

    /// <summary>Something that a quest asks for. The same thing again only changes the notice that waits, or is seen.</summary>
    /// <param name="group">Named before the item.</param>
    public void SetQuestItemGet(string itemName, string iconName, int count, int targetCount, QuestGroupData? group)
    {
        // The progress is part of this text, so it differs from one pick-up to the next and can't
        // serve to find the earlier notice.
        var formatted = ItemNameFormat(itemName, count, targetCount, group);
        if (CheckDuplicateItem(itemName, iconName, formatted))
            return;

        // The index stays 0, as for something in no bag, and a count of 1 shows no number because
        // the progress is already in the name.
        m_rewardQueue.AddLast(new AlarmItemData
        {
            eType = E_REWARD_TYPE.ITEM,
            itemName = itemName,
            formattedItemName = formatted,
            iconName = iconName,
            count = 1,
            grade = 1,
            delay = QUEST_ALARM_CLOSE_DELAY,
        });
        ShowNext();
    }

    /// <summary>
    /// For "Pelt" with 2 of 5 and no group it gives "Pelt (2/5)", and with a target of 1 just
    /// "Pelt". A group called "Hunt" puts a coloured "(Hunt)" in front.
    /// </summary>
    public static string ItemNameFormat(string itemName, int count, int targetCount, QuestGroupData? group)
    {
        var text = new StringBuilder(256);
        if (!string.IsNullOrEmpty(group?.QuestGroupName))
            text.Append($"<color=#{ColorOf(group.QuestType)}ff>({group.QuestGroupName})</color> ");
        text.Append(itemName);
        if (targetCount > 1)
            text.Append($" ({count}/{targetCount})");
        return text.ToString();
    }

    protected override void EachFrame() => ShowNext();

    private static string ColorOf(QUEST_TYPE type) => type switch
    {
        QUEST_TYPE.MAIN => "3cb4dc",
        QUEST_TYPE.SUB or QUEST_TYPE.REPEATABLE => "be3636",
        _ => "ffffff",
    };

    private bool CheckDuplicateItem(string itemName, string iconName, string formattedItemName)
    {
        // The notice on the screen is no longer in the queue, so it has to be checked apart from
        // those that wait.
        if (currentItemData is { } current && IsSame(current))
        {
            current.formattedItemName = formattedItemName;
            // Changes the text only: the closing time set when it appeared goes on running.
            m_alarmGetItem!.UpdateView(1, formattedItemName, iconName, 1, UI_AlarmGetItem.StaysAsItIs, current.itemIndex);
            return true;
        }
        foreach (var waiting in m_rewardQueue)
        {
            if (waiting is not AlarmItemData item || !IsSame(item))
                continue;

            // It keeps its place in the queue and will appear with the latest progress.
            item.formattedItemName = formattedItemName;
            return true;
        }
        return false;

        bool IsSame(AlarmItemData item) => item.itemName == itemName && item.iconName == iconName;
    }

    /// <summary>A film or a boss's result hides the notice. What a new level brought stands in its place, and comes first.</summary>
    private static bool MustWait => CharacterManager.instance is var characters && characters.Exists() && characters.IsLevelUpShown
        || MovieSceneManager.instance is var films && films.Exists() && films.WaitMovieScene
        || PacketFlow.TryGetScreen<UI_BossReward>(out _);

    private void ShowNext()
    {
        // Comes before the look at the queue, since a notice may have to be hidden even when
        // nothing else waits.
        if (MustWait)
        {
            GiveWay();
            return;
        }
        if (m_rewardQueue.Count == 0)
            return;

        MakeViews();
        // Both views must be inactive, so a row and a single notice are never started over each
        // other.
        if (m_alarmGetItem!.Owner.Active || m_alaramGetItem_TitleType!.Owner.Active)
            return;

        var next = m_rewardQueue.First!.Value;
        // Taken out before the dungeon check, so in a special dungeon entries are dropped one by
        // one instead of piling up until the player leaves.
        m_rewardQueue.RemoveFirst();
        if (IsInSpecialDungeon)
            return;

        if (next is AlarmItemData item)
        {
            currentItemData = item;
            m_alarmGetItem.UpdateView(item.count, item.formattedItemName, item.iconName, item.grade, item.delay, item.itemIndex);
            UIManager.instance.OnOpenUi.DoEach("UI_Alarm_GetItem");
        }
        else if (next is AlarmItemData_ItemDataList list)
        {
            m_alaramGetItem_TitleType!.UpdateView(list.rewards, list.delay);
            m_alaramGetItem_TitleType.Open();
        }
    }

    private void GiveWay()
    {
        // The row is only hidden, while a single notice is also queued again below.
        m_alaramGetItem_TitleType.ShowIf(false);
        if (currentItemData is not { } shown || !m_alarmGetItem.Exists() || !m_alarmGetItem.Owner.Active)
            return;

        m_alarmGetItem.Owner.Active = false;
        // It goes back with its whole delay, so it is seen for the full time when it returns.
        m_rewardQueue.AddFirst(shown);
        // From here on a repeat of the item must find the entry in the queue, not the hidden view.
        currentItemData = null;
    }

    private static bool IsInSpecialDungeon =>
        SceneManager.instance is var scenes && scenes.Exists() && scenes.IsSpecialDungeonScene();

    /// <summary>
    /// ShowNext uses both views without a null check after this call, so it must leave neither of
    /// them missing.
    /// </summary>
    private void MakeViews()
    {
        if (!m_alarmGetItem.Exists())
        {
            m_alarmGetItem = UIManager.instance.New<UI_AlarmGetItem>("UI_Alarm_GetItem", false, Owner);
            // Without this, a repeat after closing would be written into the closed notice and
            // never be queued.
            m_alarmGetItem.OnCloseEvent.Add(() => currentItemData = null);
        }
        if (!m_alaramGetItem_TitleType.Exists())
            m_alaramGetItem_TitleType = UIManager.instance.New<UI_AlarmGetItem_TitleType>("UI_Alarm_GetItem_TitleType", false, Owner);
    }
}
