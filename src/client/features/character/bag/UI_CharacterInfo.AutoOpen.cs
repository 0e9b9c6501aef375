/*
 * Opens the ticked boxes one request at a time. StartAutoOpen splits the stacks into requests and
 * UseCurrentBox uses the first; the reply reaches OnAutoOpenUseItem, and AutoUse then drops that
 * request and starts a delayed step for the next. WatchAutoOpen measures the time without a reply
 * and passes over the request or gives up. The head of the queue stays in place until it is dealt
 * with. A run can end while the mode stays on, so StopAutoOpen and ClearAutoOpenMode are kept
 * apart.
 */
using System.Diagnostics.CodeAnalysis;
using Engine;

// Opening many boxes: the player ticks stacks, and the screen uses them, one request after the other.
public sealed partial class UI_CharacterInfo
{
    /// <summary>
    /// Stands for no delayed step: either nothing runs or a request is waiting for its reply. Any
    /// other value means the delay between two requests.
    /// </summary>
    private const long NoStep = -1;
    private const float PausePollSeconds = 0.1f;

    /// <summary>The requests that are not answered yet, the current one first.</summary>
    private readonly Queue<AutoOpenItem> m_AutoOpenList = [];
    /// <summary>
    /// The request at the head of the queue. After the last answer it keeps its value until
    /// StopAutoOpen or a new start replaces it.
    /// </summary>
    private AutoOpenItem? m_AutoUseItem;
    private bool m_AutoOpenMode, m_AutoUseCoPause, m_AutoUseInvenFull, m_AutoUseCancel;
    private int m_AutoUseItemCountMax, m_AutoUseItemCount, m_AutoUseOpenRetry, m_AutoUseOpenMaxRetry;
    private long m_AutoUseCo = NoStep;
    private string m_AutoUseInvenFullMsg = "";
    private float m_AutoUseWaitDelta, m_AutoUseStopDelay;

    public UIAutoOpen m_AutoOpen = new();

    public static bool GetAutoOpenMode() => IsLoaded(out var bag) && bag.m_AutoOpenMode;

    public static int GetAutoOpenItemCountMax() => IsLoaded(out var bag) ? bag.m_AutoUseItemCountMax : 0;

    public static int GetAutoOpenItemCount() => IsLoaded(out var bag) ? bag.m_AutoUseItemCount : 0;

    /// <summary>Adds to the number of boxes that were asked for.</summary>
    public static void SetAutoOpenItemCount(int useCount)
    {
        // StartAutoOpen puts the count back to zero, so the sum covers one run.
        if (IsLoaded(out var bag))
            bag.m_AutoUseItemCount += useCount;
    }

    public static InvenItemClient? GetAutoUseItem() => IsLoaded(out var bag) ? bag.m_AutoUseItem?.Item : null;

    /// <summary>
    /// The size of the current request, which is at most the item's MaxUseCount and can be less
    /// than the stack.
    /// </summary>
    public static int GetAutoUseItemReqCount() => IsLoaded(out var bag) ? bag.m_AutoUseItem?.Count ?? 0 : 0;

    public static bool GetAutoUseInvenFull() => IsLoaded(out var bag) && bag.m_AutoUseInvenFull;

    public static string GetAutoUseInvenFullMsg() => IsLoaded(out var bag) ? bag.m_AutoUseInvenFullMsg : "";

    public static bool GetAutoUseCancel() => IsLoaded(out var bag) && bag.m_AutoUseCancel;

    public static void CloseAutoOpen()
    {
        if (IsLoaded(out var bag))
            bag.ClearAutoOpenMode();
    }

    public static void StaticUpdateAutoOpenCount()
    {
        if (IsLoaded(out var bag))
            bag.UpdateAutoOpenCount();
    }

    /// <param name="force">False asks the player first; the run waits for his answer.</param>
    public static void CancelAutoOpen(bool force)
    {
        if (!IsLoaded(out var screen))
            return;
        if (force)
        {
            screen.CancelAutoOpenItem();
            return;
        }

        // Holds back the next request only. The reply to one already sent is still handled, and
        // WatchAutoOpen does not count the time of the question.
        screen.m_AutoUseCoPause = true;
        var box = UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_ITEMBOX_AUTOOPEN_MSG_11);
        (box.OnOK, box.OnCancel) = (() => CancelAutoOpen(force: true), () => screen.m_AutoUseCoPause = false);
    }

    /// <summary>A reward that went to the mail for want of room ends the run.</summary>
    public static void NotifyReward(RewardToInvenResult inRewardInfo)
    {
        if (!IsLoaded(out var screen) || inRewardInfo.rewardToMailArr is not { Length: > 0 } mailed)
            return;

        var first = Array.FindIndex(mailed, MailInformation.IsFullInventory);
        var item = first < 0 ? default : ItemDataTable.instance.GetItemFromPool(mailed[first].refIndex);
        // Or-ed, so that a later mail for another reason does not wipe the flag before AutoUse
        // reads it.
        screen.m_AutoUseInvenFull |= first >= 0;
        // The pet range goes by enum value, so a type placed between its two ends gets the pet
        // text as well.
        screen.m_AutoUseInvenFullMsg = ((item.IsNull ? E_ITEM_TYPE.NONE : item.Type) switch
        {
            >= E_ITEM_TYPE.PET_MATERIAL and <= E_ITEM_TYPE.PET_PARTICLE => TextEnum.UI_ITEMBOX_AUTOOPEN_MSG_16,
            E_ITEM_TYPE.RUNE => TextEnum.UI_ITEMBOX_AUTOOPEN_MSG_14,
            E_ITEM_TYPE.COSTUME => TextEnum.UI_ITEMBOX_AUTOOPEN_MSG_15,
            _ => TextEnum.UI_ITEMBOX_AUTOOPEN_MSG_10,
        }).Text();
    }

    public void OnClickAutoOpen()
    {
        UniqueItems.ClearUniqueTag(Tab);
        HideItemPopups();
        characterAttributeStoneState_Closed();
        m_AutoOpen.LabelNotice.Text = TextEnum.UI_ITEMBOX_AUTOOPEN_MSG_04.Text();
        (m_AutoUseStopDelay, m_AutoUseOpenMaxRetry, m_AutoUseOpenRetry) = (Setting("BoxOpenStopSec"), (int)Setting("BoxOpenRetry"), 0);
        // The sub-tabs are hidden meanwhile, so none of them may hide the boxes.
        Store.SetFilterSubTabindex(m_FilterSubTab.SelectedIndex = 0, doSort: false);
        SetAutoOpenMode(true);
        // Comes after SetAutoOpenMode, because the count is taken from the items that pass the new
        // filter.
        UpdateAutoOpenCount();
    }

    public void OnClickAutoOpenUse() => UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_ITEMBOX_AUTOOPEN_MSG_05).OnOK = StartAutoOpen;

    public void OnClickAutoOpenClose() => ClearAutoOpenMode();

    private static bool IsLoaded([NotNullWhen(true)] out UI_CharacterInfo? screen) => PacketFlow.TryGetScreen(out screen);

    /// <summary>
    /// A missing key gives 0. For BoxOpenRetry that means the first unanswered request already ends
    /// the run.
    /// </summary>
    private static float Setting(string key) => ClientConfigDataTable.instance.Get(key)?.FloatValue ?? 0;

    private void SetAutoOpenMode(bool isOn)
    {
        (m_AutoOpenMode, m_AutoUseCancel) = (isOn, false);
        (m_AutoOpen.UIObject.Active, m_TabObject.Active, m_BottomObject.Active) = (isOn, !isOn, !isOn);
        SetFilterSubTab(isShow: !isOn, isSubTabSelectInit: false);
        // Leaves the sorting to SetFilterComparer below, which runs once the filter is set.
        Store.SetFilterItemMaterialSubType(isOn ? E_ITEM_SUB_TYPE.USE_RANDOMBOX : E_ITEM_SUB_TYPE.NONE, doSort: false);
        Store.SortForced = true;
        Store.SetFilterComparer(new ItemComparer_SortByIndex(), doSort: true);
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
    }

    private void ClearAutoOpenMode()
    {
        // Has to come first: the ticks are cleared only while m_AutoOpenMode is still true, and
        // only on items that pass the filter, which SetAutoOpenMode changes.
        StopAutoOpen();
        SetAutoOpenMode(false);
    }

    /// <summary>Ends a run, and leaves the mode as it is.</summary>
    private void StopAutoOpen()
    {
        if (m_AutoOpenMode)
            ClearAutoOpenSelect();
        m_SimpleCoroutine.StopCoroutine(m_AutoUseCo);
        m_AutoOpenList.Clear();
        (m_AutoUseItem, m_AutoUseCo, m_AutoUseCoPause) = (null, NoStep, false);
    }

    private void UpdateAutoOpenCount()
    {
        // The ticks live on the items themselves, so they are counted afresh instead of being kept
        // in a field.
        var ticked = Store.FilterPassedItems.Count(static item => item.selected);
        m_AutoOpen.Label.Text = m_AutoOpen.LabelDisable.Text = TextEnum.UI_ITEMBOX_AUTOOPEN_MSG_02.Text(ticked, Store.FilteredItemCount);
        m_AutoOpen.EnableStart(ticked > 0);
        (m_AutoOpen.LabelCount.Text, m_AutoOpen.TagMax.Active) = (m_TextInventorySize.Text, m_InventoryMaxIndicator.Active);
    }

    private void StartAutoOpen()
    {
        // A pending step would use the new run's first box a second time.
        if (m_AutoUseCo != NoStep)
            return;

        m_AutoOpen.EnableStart(false);
        m_AutoOpenList.Clear();
        // A MaxUseCount of zero has to stay out, because the loop below would then never end.
        foreach (var box in Store.FilterPassedItems.Where(static item => item.selected && item.itemData.MaxUseCount > 0))
        {
            // A stack of 25 with a MaxUseCount of 10 gives three requests, of 10, 10 and 5.
            for (var left = box.stack_count; left > 0; left -= box.itemData.MaxUseCount)
                m_AutoOpenList.Enqueue(new(box, Math.Min(left, box.itemData.MaxUseCount)));
        }
        (m_AutoUseItemCountMax, m_AutoUseItemCount, m_AutoUseInvenFull) = (m_AutoOpenList.Sum(static request => request.Count), 0, false);
        // Only peeks: the request leaves the queue in AutoUse, once it is answered or passed over.
        // With no usable box among the ticked ones the run is given up at once.
        if (m_AutoOpenList.TryPeek(out m_AutoUseItem))
            UseCurrentBox();
        else
            GiveUpAutoOpen();
    }

    /// <summary>
    /// Resets the step and the wait before the use, because OnAutoOpenUseItem drops replies while a
    /// step is set, and WatchAutoOpen measures the wait from here.
    /// </summary>
    private void UseCurrentBox()
    {
        (m_AutoUseCo, m_AutoUseWaitDelta) = (NoStep, 0);
        itemPopup_ClickUse(null, m_AutoUseItem!.Item);
    }

    /// <summary>The replies to other uses, such as an automatic potion's, are none of the run's business.</summary>
    private void OnAutoOpenUseItem(SC_FieldUseItem reply)
    {
        // Requests from one stack share a serial, so the serial alone cannot tell them apart. The
        // second test drops a late reply that arrives during the delay, after its request was
        // passed over.
        if (reply.itemSerial != m_AutoUseItem?.Item.serial || m_AutoUseCo != NoStep)
            return;
        if (reply.result == E_RESULT.SUCCESSED)
            AutoUse();
        else
            GiveUpAutoOpen();
    }

    /// <summary>Goes on to the next request. After the last one the mode stays on.</summary>
    private void AutoUse()
    {
        // An empty queue means that the run is already over.
        if (!m_AutoOpenList.TryDequeue(out _))
            return;

        m_AutoUseWaitDelta = 0;
        // Tested before the full bag, so the mode stays on after the last request even if its
        // rewards went to the mail.
        if (m_AutoOpenList.Count == 0)
        {
            m_AutoOpen.EnableStart(true);
        }
        else if (m_AutoUseInvenFull)
        {
            ClearAutoOpenMode();
        }
        else
        {
            m_AutoUseItem = m_AutoOpenList.Peek();
            m_AutoUseCo = m_SimpleCoroutine.StartCoroutine(UseAfterDelay());
        }
    }

    private IEnumerator<float> UseAfterDelay()
    {
        yield return SimpleCoroutine.WaitForSeconds(Setting("BoxOpenDelaySec"));
        // Polls, since the player may take any time to answer the question in CancelAutoOpen.
        while (m_AutoUseCoPause)
            yield return SimpleCoroutine.WaitForSeconds(PausePollSeconds);
        UseCurrentBox();
    }

    /// <summary>Passes over a request that is not answered, but only so often.</summary>
    private void WatchAutoOpen()
    {
        // The time is added in the last test, so it grows only while a request waits for its
        // reply, not during a pause or the delay between requests.
        if (m_AutoOpenList.Count == 0 || m_AutoUseCoPause || m_AutoUseCo != NoStep || (m_AutoUseWaitDelta += Clock.Delta) <= m_AutoUseStopDelay)
            return;
        // The tries are counted from the opening of the mode, not per request or per run. With a
        // limit of 2, two requests are passed over and the third gives up.
        if (m_AutoUseOpenRetry++ < m_AutoUseOpenMaxRetry)
            AutoUse();
        else
            GiveUpAutoOpen();
    }

    private void GiveUpAutoOpen()
    {
        // Set first, so that CancelAutoOpenItem picks the text for a failed run. SetAutoOpenMode
        // clears it again before this method returns.
        m_AutoUseCancel = true;
        CancelAutoOpenItem();
        UIManager.instance.Close<UI_MailRewardListPopup>();
    }

    private void CancelAutoOpenItem()
    {
        // The var pattern matches null too and only names the player; Exists does the real test.
        // Death and giving up share one text, while a cancel by the player has its own.
        var isDead = CharacterManager.instance.Player is var player && player.Exists() && player.Controllers.BController.AIState == AIStateTypes.Die;
        UI_BMessageLine.Show((isDead || m_AutoUseCancel ? TextEnum.UI_ITEMBOX_AUTOOPEN_MSG_17 : TextEnum.UI_ITEMBOX_AUTOOPEN_MSG_13).Text());
        ClearAutoOpenMode();
    }

    /// <summary>One request of the run.</summary>
    private sealed record AutoOpenItem(InvenItemClient Item, int Count);

    /// <summary>The panel that takes the place of the tabs and the buttons.</summary>
    [Record]
    public sealed class UIAutoOpen
    {
        public SceneObject UIObject, ButtonEnbale, ButtonDisable, TagMax;
        public Label Label, LabelDisable, LabelNotice, LabelCount;

        public void EnableStart(bool enable) => (ButtonEnbale.Active, ButtonDisable.Active) = (enable, !enable);
    }
}
