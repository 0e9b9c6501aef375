/*
 * Carries the sliders shared by the popups that limit moonstones by completion, grade and rarity.
 * OnAwake lets the subclass load its sliders and then calls OnLimitChanged once; later each move
 * of a slider calls it again. Confirming saves first and reports afterwards, so listeners of
 * OnSubmit can read the limits from the store.
 */
using System.Globalization;
using Engine;

/// <summary>Sets up to which completion, grade and rarity moonstones are taken. The device remembers it for the character.</summary>
public abstract class UI_MoonstoneLimits_Popup : UIPopup
{
    public UI_SliderWithStepButtons m_CompletionSlider, m_GradeSlider, m_RaritySlider;
    public Label m_CompletionSliderValueText, m_GradeSliderValueText, m_RaritySliderValueText;

    /// <summary>The player has confirmed the limits, and they are stored.</summary>
    public XAction<UI_MoonstoneLimits_Popup> OnSubmit { get; } = new();

    protected static AccountLocalData Stored => UserDataStorage.AccountLocalInfo;

    /// <summary>
    /// The casts cut off any fraction of the slider's value.
    /// </summary>
    protected int Completion => (int)m_CompletionSlider.Value;
    protected int Grade => (int)m_GradeSlider.Value;
    protected int Rarity => (int)m_RaritySlider.Value;

    public override void OnAwake()
    {
        LoadStoredSliderValues();
        OnLimitChanged();
    }

    public virtual void OnClickSubmit()
    {
        SaveSliderValues();
        OnSubmit.DoEach(this);
    }

    protected abstract void LoadStoredSliderValues();

    protected abstract void SaveSliderValues();

    protected static int Config(string key, int otherwise) => ClientConfigDataTable.instance.FindIntValue(key, otherwise);

    /// <param name="write">What the label says of the value.</param>
    protected void Load(UI_SliderWithStepButtons slider, int least, int most, int stored, Action<int> write)
    {
        // A stored value outside the range is drawn in, so 9 in a range of 1 to 7 becomes 7. The
        // least must not exceed the most, or Clamp throws.
        slider.SetValueRange(least, most);
        slider.Value = Math.Clamp(stored, least, most);
        write((int)slider.Value);
        // The listener is added after the value is set. Otherwise OnLimitChanged would run while
        // other sliders are still waiting for their stored values.
        slider.OnValueChanged.Add(slider =>
        {
            write((int)slider.Value);
            OnLimitChanged();
        });
    }

    protected static Action<int> Number(Label label) => value => label.Text = value.ToString(CultureInfo.InvariantCulture);

    protected static Action<int> GradeName(Label label) =>
        value => ItemLooks.SetText(label, ItemDataTable.GetMoonstoneGradeText(value), ItemDataTable.GetGradeColor(value, E_ITEM_SUB_TYPE.NONE));

    protected virtual void OnLimitChanged() { }
}
