/*
 * Keeps the chosen count of a conversion popup in step with its buttons, slider and texts. Both
 * buttons and the slider go through Choose, which checks the range, and then Show, which writes
 * the count everywhere. A subclass calls SetRange when it opens and adds its own text in
 * UpdateText.
 */
using Engine;

/// <summary>Asks how often one item shall be turned into another.</summary>
public abstract class UI_ItemConvert_Popup : UIPopup
{
    protected const int MIN_COUNT = 1;
    protected const string EnoughColor = "<color=#61ea1e>", LackingColor = "<color=#ff0000>";

    public Label m_Resultext;
    public Button m_MinusBtton, m_PlusBtton;
    public Slider m_ItemCountSlider;

    protected static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;

    protected int Count { get; private set; }

    protected int MaxCount { get; private set; }

    public void OnClickMinusItemCount() => Choose(Count - 1);

    public void OnClickPlusItemCount() => Choose(Count + 1);

    public void OnSliderValueChangeItemCount(float value) => Choose((int)value);

    /// <summary>The player leaves it by its buttons only. If he is away, automatic play closes it.</summary>
    public override bool OnDownBackButton()
    {
        if (!Intent.IsOn)
            Close();
        return true;
    }

    /// <summary>
    /// A maximum of 0 or 1 gives the slider the span 0 to 1, so that its ends differ. MaxCount is
    /// set before Show, which compares the count with it.
    /// </summary>
    protected void SetRange(int count, int maxCount)
    {
        (m_ItemCountSlider.Min, m_ItemCountSlider.Max) = (maxCount > MIN_COUNT ? MIN_COUNT : 0, Math.Max(maxCount, MIN_COUNT));
        MaxCount = maxCount;
        Show(count);
    }

    protected abstract void UpdateText();

    /// <summary>
    /// A refused count shows the old one again, which also pulls the slider back. At 5 of 5, plus
    /// asks for 6 and the count stays 5.
    /// </summary>
    private void Choose(int count) => Show(count >= MIN_COUNT && count <= MaxCount ? count : Count);

    private void Show(int count)
    {
        Count = count;
        // Set silently, or the slider's handler would lead back here.
        m_ItemCountSlider.Set(count, notify: false);
        (m_MinusBtton.Interactable, m_PlusBtton.Interactable) = (count > MIN_COUNT, count < MaxCount);
        m_Resultext.Text = $"{TextEnum.UI_DECOMPOSITION_GET_TEXT.Text()} {count}";
        UpdateText();
    }
}
