/*
 * Shows queued crafting results one at a time and closes the popup when the queue is empty.
 * WhenStarted runs ShowAll, which takes a result, has UpdateView fill either the full view or the
 * small notice, waits for a dismissal or for DELAY_TIME to pass, and fades that view out.
 * m_Field.Active is the switch between the two: the back key, PassesBy, the sound and the fade
 * read it, so UpdateView sets it before the parts that depend on it.
 */
using System.Collections;
using Engine;

/// <param name="Count">How many crafts ended so.</param>
public readonly record struct CraftSuccess(int CraftIndex, bool IsSuccess, List<RewardInformation> RewardList, int Count = 1);

/// <summary>Announces finished crafts one after the other: in full on the craft screen, and as a small notice elsewhere.</summary>
public sealed class UI_Craft_Result : UIPopup
{
    private const float DELAY_TIME = 3, ClosingSeconds = 0.25f;

    private readonly Queue<CraftSuccess> m_ResultQueue = [];
    /// <summary>
    /// Set by the button or the back key and read by the wait in ShowAll. It is cleared only after
    /// the fade, so a press during the fade does not dismiss the next result.
    /// </summary>
    private bool m_isDismissed;

    public SceneObject m_Full, m_Field, m_SuccessGlow;
    public UI_ItemSlotHolder m_ItemSlotHolder, m_FieldItemSlotHolder;
    public Label m_SuccessName, m_DefeatName, m_TextDesc, m_ItemName;
    public UI_ScrollViewTemplate m_scrollView;
    /// <summary>By type.</summary>
    public string[] m_SoundPath = [];

    /// <summary>
    /// The values index m_SoundPath, and each failure must stay one above its success, because
    /// SoundOf adds 1.
    /// </summary>
    public enum CraftSoundType
    {
        Success = 0,
        Fail = 1,
        FieldSuccess = 2,
        FieldFail = 3,
        ConvertSuccess = 4,
        ConvertFail = 5,
        Max = 6,
    }

    /// <summary>The small notice does.</summary>
    public override bool PassesBy => m_Field.Active;

    /// <summary>
    /// A popup that is open already takes the result into its queue. The result has to be there
    /// before ShowAll first looks, as an empty queue closes the popup.
    /// </summary>
    public static void Show(CraftSuccess result) => UIManager.instance.GetOrNew<UI_Craft_Result>().m_ResultQueue.Enqueue(result);

    /// <summary>The small notice leaves the key to the page below it.</summary>
    public override bool OnDownBackButton() => !m_Field.Active && (m_isDismissed = true);

    public void OnClickDismiss() => m_isDismissed = true;

    protected override void WhenStarted() => StartRoutine(ShowAll());

    /// <summary>
    /// The order of the cases matters: Convert has texts of its own for both outcomes, and failures
    /// of the other types, Attribute included, share one title. The last two cases therefore see
    /// successes only.
    /// </summary>
    private static TextEnum Verdict(CraftData recipe, bool isSuccess) => (recipe.CraftType, isSuccess) switch
    {
        (CraftTabType.Convert, _) => isSuccess ? TextEnum.UI_Craft_13 : TextEnum.UI_Craft_12,
        (_, false) => TextEnum.SS_POST_CRAFT_FAIL_TITLE,
        (CraftTabType.Attribute, _) => TextEnum.UI_Craft_Attribute_Result_1,
        _ => TextEnum.SS_POST_CRAFT_SUCCESS_TITLE,
    };

    private IEnumerator ShowAll()
    {
        while (m_ResultQueue.TryDequeue(out var result))
        {
            // A result whose recipe is not in the table is dropped without a wait.
            if (CraftDataTable.instance.GetItemFromPool(result.CraftIndex) is not { } recipe)
                continue;

            UpdateView(recipe, result);
            var end = Clock.Time + DELAY_TIME;
            yield return Wait.Until(() => m_isDismissed || Clock.Time > end);
            var group = (m_Full.Active ? m_Full : m_Field).GetOrAddComponent<Group>();
            group.FadeTo(0, ClosingSeconds);
            yield return Wait.Seconds(ClosingSeconds);
            // The next result may use the same view, which would otherwise stay transparent. No
            // yield follows before the view is hidden, so it does not flash up.
            group.Alpha = 1;
            m_Full.Active = m_Field.Active = m_isDismissed = false;
        }
        Close();
    }

    private void UpdateView(CraftData recipe, CraftSuccess result)
    {
        var (product, verdict) = (recipe.CreateProduct(), Verdict(recipe, result.IsSuccess).Text());
        product?.stack_count *= result.Count;
        // The "or" belongs to the type pattern, so both later conditions hold for all three types:
        // with rewards, or with UI_Craft open, even these get the full view.
        m_Field.Active = recipe.CraftType is CraftTabType.Craft or CraftTabType.Wing or CraftTabType.SoulStone && result.RewardList.Count == 0 && !PacketFlow.TryGetScreen<UI_Craft>(out _);
        m_Full.Active = !m_Field.Active;
        (m_Field.Active ? m_FieldItemSlotHolder : m_ItemSlotHolder).UpdateView(product);
        (m_TextDesc.Text, m_ItemName.Text) = ($"<color={(result.IsSuccess ? "#ffdb9a" : "#ff4d4d")}>{verdict}</color>", product?.Name ?? "");
        (m_SuccessName.Text, m_DefeatName.Text) = result.IsSuccess ? (verdict, "") : ("", verdict);
        m_SuccessGlow.Active = result.IsSuccess;
        if (m_Full.Active)
        {
            ShowRewards(result.IsSuccess ? result.RewardList : []);
            TellResult();
        }
        if (m_Field.Active || recipe.CraftType != CraftTabType.SoulStone)
            SoundManager.instance.PlayUISoundByKey(m_SoundPath[(int)SoundOf(recipe, result.IsSuccess)]);
    }

    private CraftSoundType SoundOf(CraftData recipe, bool isSuccess)
    {
        var success = m_Field.Active ? CraftSoundType.FieldSuccess
            : recipe.CraftType is CraftTabType.Convert or CraftTabType.Attribute ? CraftSoundType.ConvertSuccess
            : CraftSoundType.Success;
        // FieldSuccess (2) becomes FieldFail (3), for example.
        return isSuccess ? success : success + 1;
    }

    private void ShowRewards(List<RewardInformation> rewards)
    {
        m_scrollView.SetData(rewards.Select(static reward => new UI_Craft_MaterialSlot.Cell(reward, $"{reward.Amount:n0}")));
        // Each cell brings one gap and one more closes the row: 3 cells of width 100 with a
        // spacing of 10 give 3 * 110 + 10 = 340.
        m_scrollView.rectTransform.Width = rewards.Count * (m_scrollView.m_proto!.Width + m_scrollView.m_spacing.X) + m_scrollView.m_spacing.X;
    }
}
