/*
 * Holds the popup in which the player sets an amount or merely confirms. Both ways of opening go
 * through ShowItem, which resets the item, the callbacks and the layout, so callbacks must be set
 * after opening. Typing, slider, taps and held buttons all end in UpdateItemCount, which clamps
 * the count and brings the controls into line. Confirming sends the request if that is enabled,
 * then calls m_OnConfirm and closes. UI_BMessageBox_ItemUse is a separate, simpler question that
 * shares none of this state.
 */
using Engine;

/// <summary>Asks how many of an item to use, or only whether to use it.</summary>
public sealed partial class UI_UseItemAmountManualPopup : UIPopup
{
    /// <summary>
    /// The upper limit is that of ushort because the count is sent as one.
    /// </summary>
    private const ushort MIN_COUNT = 1, MAX_COUNT = ushort.MaxValue;
    private const float BUTTON_ACCELERATION_START_TIME = 0.5f, BUTTON_ACCELERATION_END_TIME = 2.5f, BUTTON_ACCELERATION_SPEED = 20;

    private InvenItemClient _itemToUse = null!;
    private bool m_requestEnabled = true;
    private Action<InvenItemClient, int>? m_OnConfirm;
    private Action<InvenItemClient>? m_OnCancel;
    /// <summary>
    /// The direction is -1, 0 or 1. The count at the moment of pressing is the base for a held
    /// button, and tells Tap whether holding has already changed anything.
    /// </summary>
    private int heldDirection, countWhenPressed;
    private float pressedAt;

    public Label m_Title, m_ItemName, m_TextContents;
    public UI_ItemSlotHolder m_ItemIcon;
    public TextInput m_ItemCountInput;
    public Slider m_ItemCountSlider;
    public Button m_ItemCountMinusButton, m_ItemCountPlusButton, m_ItemCountMinimizeButton, m_ItemCountMaximizeButton, m_CancelButton, m_ConfirmButton;
    public SceneObject m_AmountInfo;

    public int MaxCount { get; private set; }
    public int CurrentCount { get; private set; }

    public static bool ShowPopup(InvenItemClient item, string title, int maxCount)
    {
        UIManager.instance.GetOrNew<UI_UseItemAmountManualPopup>().Open(item, title, maxCount, -1, true);
        return true;
    }

    /// <summary>Only picks an amount; nothing is sent. A negative initial count starts at the maximum.</summary>
    public static bool TryManuallyUseItem(
        InvenItemClient item, string title, int maxCount, int initialCount, Action<InvenItemClient, int>? onConfirm, Action<InvenItemClient>? onCancel)
    {
        var popup = UIManager.instance.GetOrNew<UI_UseItemAmountManualPopup>();
        // Has to come before the callbacks are assigned, since opening sets both to null.
        popup.Open(item, title, maxCount, initialCount, false);
        (popup.m_OnConfirm, popup.m_OnCancel) = (onConfirm, onCancel);
        return true;
    }

    public void Open(InvenItemClient item, string title, int maxCount, int initialCount, bool requestEnabled)
    {
        ShowItem(item, requestEnabled, withAmount: true);
        if (title.Length > 0)
            m_Title.Text = title;
        // A stone takes maxCount as given, or the whole stack if it is below 1. Other items take
        // the smallest limit: a stack of 300 with MaxUseCount 100 gives 20 for a maxCount of 20,
        // and 100 for a maxCount of 0, which counts as no limit.
        MaxCount = item.itemData.IsAttribuateStone
            ? maxCount < 1 ? item.stack_count : maxCount
            : Math.Min(Math.Min(item.stack_count, item.itemData.MaxUseCount), maxCount is < 1 or > MAX_COUNT ? MAX_COUNT : maxCount);
        (m_ItemCountSlider.Max, m_ItemCountSlider.Min) = (MaxCount, MIN_COUNT);
        UpdateItemCount(initialCount < 0 ? MaxCount : initialCount);
    }

    /// <summary>
    /// Fixes the count at 1, so confirming uses a single item although the amount controls are
    /// hidden.
    /// </summary>
    public void OpenWithoutAmountInput(InvenItemClient item, string? message, bool requestEnabled)
    {
        ShowItem(item, requestEnabled, withAmount: false);
        (MaxCount, CurrentCount, m_TextContents.Text) = (1, 1, message ?? "");
    }

    public int NormalizeItemCount(int count) => count < MIN_COUNT ? MIN_COUNT : Math.Min(MaxCount, count);

    public bool UpdateItemCount(int count)
    {
        var before = CurrentCount;
        CurrentCount = NormalizeItemCount(count);
        // Text that the player is still typing is left alone; OnEndEditItemCountInput applies it
        // afterwards.
        if (!m_ItemCountInput.IsEditing)
            m_ItemCountInput.Text = StringUtil.StringThousandsSeperate(CurrentCount);
        m_ItemCountSlider.Value = CurrentCount;
        m_ItemCountMinusButton.Interactable = m_ItemCountMinimizeButton.Interactable = CurrentCount > MIN_COUNT;
        m_ItemCountPlusButton.Interactable = m_ItemCountMaximizeButton.Interactable = CurrentCount < MaxCount;
        // Compares after clamping, so a step beyond either end reports no change.
        return CurrentCount != before;
    }

    /// <summary>
    /// Takes out the thousands separators before parsing: "1,234" becomes 1234.
    /// </summary>
    public void OnEndEditItemCountInput(string text) => UpdateItemCount(text.Replace(",", "", StringComparison.Ordinal).ToInt32());

    public void OnValueChangedItemCountSlider(float value)
    {
        // UpdateItemCount sets the slider itself. CurrentCount is already the new value by then,
        // so a change event coming back from that ends here.
        if ((int)value != CurrentCount)
            UpdateItemCount((int)value);
    }

    public void OnClickItemCountMinusButton() => Tap(-1);
    public void OnClickItemCountPlusButton() => Tap(1);
    public void OnClickItemCountMinimizeButton() => UpdateItemCount(MIN_COUNT);
    public void OnClickItemCountMaximizeButton() => UpdateItemCount(MaxCount);
    public void OnPointDownCountMinusButton() => Hold(-1);
    public void OnPointDownCountPlusButton() => Hold(1);
    /// <summary>
    /// Clears the direction only if it is this button's own: letting go of minus turns -1 into 0
    /// but leaves a held plus at 1.
    /// </summary>
    public void OnPointUpCountMinusButton() => heldDirection = Math.Max(heldDirection, 0);
    public void OnPointUpCountPlusButton() => heldDirection = Math.Min(heldDirection, 0);

    public void OnClickCancelButton()
    {
        m_OnCancel?.Invoke(_itemToUse);
        Close();
    }

    public void OnClickConfirmButton()
    {
        if (m_requestEnabled)
        {
            if (PacketFlow.TryGetScreen<UI_CharacterInfo>(out var bag))
                bag.SetDepthClearToItemInfoPopup();
            RequestUseItemToServer(_itemToUse, (ushort)CurrentCount);
        }
        // Called whether or not a request was sent; for callers that only pick an amount, this is
        // the whole result.
        m_OnConfirm?.Invoke(_itemToUse, CurrentCount);
        Close();
    }

    protected override void EachFrame()
    {
        // Counts from the moment of pressing instead of adding per frame, so the speed does not
        // depend on the frame rate.
        if (heldDirection != 0 && NormalizeItemCount(countWhenPressed + heldDirection * StepsAfter(Clock.UnscaledTime - pressedAt)) is var count && count != CurrentCount)
            UpdateItemCount(count);
    }

    /// <summary>
    /// Gives the steps for a button held this long: none at first, then faster and faster, and in
    /// the end at constant speed. The first half second gives 0, which leaves a short press to Tap.
    /// </summary>
    private static int StepsAfter(float seconds)
    {
        // Acceleration is 20 / (2.5 - 0.5) = 10 and B is 10 * 0.5 * 0.5 = 2.5. After 0.5 seconds
        // the sum is 1.25, cut to 1 step; 1.5 seconds give 8, 2.5 give 26 and 3.5 give 46.
        const float Acceleration = BUTTON_ACCELERATION_SPEED / (BUTTON_ACCELERATION_END_TIME - BUTTON_ACCELERATION_START_TIME);
        const float B = Acceleration * BUTTON_ACCELERATION_START_TIME * BUTTON_ACCELERATION_START_TIME;
        var t = Math.Min(seconds, BUTTON_ACCELERATION_END_TIME);
        return seconds < BUTTON_ACCELERATION_START_TIME ? 0 : (int)(B / 2 + Acceleration / 2 * t * t - B * t + (seconds - t) * BUTTON_ACCELERATION_SPEED);
    }

    private void Hold(int direction)
    {
        // The first button wins: pressing the other one while it is held changes neither direction
        // nor base.
        if (heldDirection == 0)
            (heldDirection, countWhenPressed, pressedAt) = (direction, CurrentCount, Clock.UnscaledTime);
    }

    private void Tap(int direction)
    {
        // A click that ends a long hold must not add a further step. Pressed at 5 and released at
        // once, the count is still 5 and becomes 6; if holding has raised it to 13, the click is
        // ignored. This relies on the press being handled before the click.
        if (CurrentCount == countWhenPressed)
            UpdateItemCount(CurrentCount + direction);
    }

    /// <summary>
    /// Clearing the callbacks keeps a reused popup from calling those of its previous opening.
    /// </summary>
    private void ShowItem(InvenItemClient item, bool requestEnabled, bool withAmount)
    {
        (_itemToUse, m_requestEnabled, m_OnConfirm, m_OnCancel) = (item, requestEnabled, null, null);
        (m_ItemName.Text, m_ItemName.Color) = (item.itemData.ItemName, item.grade_color);
        (m_AmountInfo.Active, m_TextContents.Owner.Active) = (withAmount, !withAmount);
        m_ItemIcon.UpdateView(item);
    }
}

/// <summary>Asks before an item changes the character's class.</summary>
public sealed class UI_BMessageBox_ItemUse : UIPopup
{
    public Label m_TitleText, m_NoticeText, m_DetailNoticeText, m_GuideText, m_CancelNoticeText, m_ConfirmNoticeText;

    public Action? OnOK { get; set; }
    public Action? OnCancel { get; set; }

    /// <summary>
    /// The caller sets OnOK and OnCancel on the returned box; without them either answer just
    /// closes it.
    /// </summary>
    public static UI_BMessageBox_ItemUse Show(string notice, string detailNotice, string guide)
    {
        var box = UIManager.instance.New<UI_BMessageBox_ItemUse>();
        (box.m_NoticeText.Text, box.m_DetailNoticeText.Text, box.m_GuideText.Text) = (notice, detailNotice, guide);
        return box;
    }

    public void OnClickOK() => Answer(OnOK);

    public void OnClickCancel() => Answer(OnCancel);

    private void Answer(Action? listener)
    {
        // Runs before Close, so the listener still finds the box open.
        listener?.Invoke();
        Close();
    }
}
