/*
 * Fills a popup from a reward, whose RefIndex leads to the state that holds the stat, the amount
 * and the duration. If there is no such state, the item is still shown, but the status rows are
 * hidden and the time is empty. Both the close button and the back button end in btnClose_Click,
 * which hides the popup before it tells the listeners.
 */
using Engine;

/// <summary>Explains a buff that is given as a reward: the stat that it raises, by how much and for how long.</summary>
public sealed class UI_BuffPopupDetail : UIPopup
{
    [Record]
    public sealed class StatusStruct
    {
        public Label Name = null!;
        public Label Value = null!;
    }

    public UI_ItemSlotHolder m_itemSlotHolder;
    public Label m_Time;
    public StatusStruct[] m_Status = [];

    public XAction<UI_BuffPopupDetail> OnClosed { get; } = new();

    public void UpdateView(RewardItem reward)
    {
        m_itemSlotHolder.UpdateView(reward.item);
        var state = StateDataTable.instance.GetItemFromPool(reward.info.RefIndex);
        // A state fills only the first row, so m_Status needs at least one entry.
        for (var i = 0; i < m_Status.Length; i++)
            m_Status[i].Name.Owner.Active = m_Status[i].Value.Owner.Active = i == 0 && state is not null;
        m_Time.Text = GetDurationText(state?.WorkTime ?? 0);
        if (state is null)
            return;

        // A work value of 1500 shows as +15%, and -500 as -5%, whose sign comes with the number.
        var percent = state.GetWorkValue(1) / 100;
        m_Status[0].Name.Text = StatusDataTable.instance.GetItemFromPool(state.GetWorkValue(0))?.Name ?? "";
        m_Status[0].Value.Text = $"{(percent > 0 ? "+" : "")}{percent}%";
    }

    public void btnClose_Click()
    {
        SetActiveObject(false);
        OnClosed.DoEach(this);
    }

    public override bool OnDownBackButton()
    {
        btnClose_Click();
        return true;
    }

    private static string GetDurationText(int seconds)
    {
        // Units that are zero are left out: 3725 seconds give 1, 2 and 5 with their units, 3600
        // only the 1, and 0 an empty text.
        return Unit(seconds / 3600, TextEnum.UI_PlayerStateList_15000054) + Unit(seconds / 60 % 60, TextEnum.UI_PlayerStateList_15000055) + Unit(seconds % 60, TextEnum.UI_PlayerStateList_15000056);

        static string Unit(int amount, TextEnum unit) => amount > 0 ? $"{amount}{TextDataTable.instance.GetText(unit)}" : "";
    }
}
