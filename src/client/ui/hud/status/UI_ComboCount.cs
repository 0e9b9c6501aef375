/*
 * Each call to Show restarts one coroutine, which sets the digits and the grade, makes the images
 * opaque, plays the clips and blanks everything after DISAPPEAR_TIME. Enabled decides which images
 * take part in a count, while alpha decides whether they are seen. OnAwake must have gathered the
 * clips and images before the first Show.
 */
using System.Collections;
using System.Globalization;
using Engine;

/// <summary>A count of hits in large digits, with a word of praise.</summary>
[PlainTemplate(false)]
public sealed class UI_ComboCount : UIBase
{
    public const float DISAPPEAR_TIME = 5;

    /// <summary>The suffix stands for this many digits.</summary>
    private const int SuffixDigits = 6;

    /// <summary>One for each ten hits.</summary>
    private static readonly string[] Grades =
        ["Damage_Combo_Cool", "Damage_Combo_Nice", "Damage_Combo_Good", "Damage_Combo_VeryGood", "Damage_Combo_Amazing", "Damage_Combo_Fantastic"];

    private Clip[] m_allAnimators = [];
    private Image[] m_allImages = [];
    private Routine? m_showCoroutine;

    /// <summary>From left to right.</summary>
    public Image[] m_numberImages = [];
    public Image m_suffix;
    public Image m_comboLevel;

    public void Show(long count)
    {
        // The earlier run is stopped, or its wait would end first and blank the new count too
        // soon.
        StopRoutine(m_showCoroutine);
        m_showCoroutine = StartRoutine(CO_Show(count));
    }

    public string GetDamageString(long count)
    {
        var text = count.ToString(CultureInfo.InvariantCulture);
        // The last six digits are cut off, not rounded: 1999999 becomes "1" with the suffix, while
        // 999999 stays whole without it.
        m_suffix.Enabled = text.Length > SuffixDigits;
        return m_suffix.Enabled ? text[..^SuffixDigits] : text;
    }

    public void SetAnimatorEnabled(bool enabled)
    {
        foreach (var clip in m_allAnimators)
            clip.Enabled = enabled;
    }

    /// <summary>
    /// Touches only alpha, so the Enabled flags set for the digits, suffix and grade stay as they
    /// are.
    /// </summary>
    public void SetImageOff() => SetImageAlpha(0);

    public override void OnAwake()
    {
        m_allAnimators = Owner.GetAllBelow<Clip>(inactiveToo: true);
        m_allImages = Owner.GetAllBelow<Image>(inactiveToo: true);
        SetImageOff();
    }

    private IEnumerator CO_Show(long count)
    {
        ShowDigits(GetDamageString(count));
        ShowGrade(count);
        SetImageAlpha(1);
        SetAnimatorEnabled(true);
        foreach (var clip in m_allAnimators)
            clip.Play("On");

        yield return Wait.Seconds(DISAPPEAR_TIME);
        SetAnimatorEnabled(false);
        SetImageOff();
    }

    private void ShowDigits(string digits)
    {
        // Counts from the right, so short numbers are right-aligned: with "42" and four images,
        // the last shows 2, the one before it 4, and the other two are disabled.
        for (var place = 1; place <= m_numberImages.Length; place++)
        {
            var image = m_numberImages[^place];
            image.Enabled = place <= digits.Length;
            if (image.Enabled)
                image.Sprite = GameResourceManager.instance.GetSpriteFromPool($"Damage_Combo{digits[^place]}");
        }
    }

    private void ShowGrade(long count)
    {
        m_comboLevel.Enabled = count >= 10;
        if (!m_comboLevel.Enabled)
            return;

        // Counts 10 to 19 take index 0 and 25 takes index 1; from 60 on the last grade stays. The
        // return above keeps the index from falling below zero.
        m_comboLevel.Sprite = GameResourceManager.instance.GetSpriteFromPool(Grades[Math.Min(count / 10, Grades.Length) - 1]);
        m_comboLevel.FitSprite();
    }

    private void SetImageAlpha(float alpha)
    {
        foreach (var image in m_allImages)
            image.Color = image.Color.WithAlpha(alpha);
    }
}
