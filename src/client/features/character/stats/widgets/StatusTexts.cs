/*
 * Lines of text for item stats, plus two small captions. The overloads of UpdateView lead to the
 * virtual one with two strings and two colours, which subclasses override to write the line and
 * then reset their own extras. A difference, a level bonus, an amplification or a new-option
 * marker therefore has to be set after it; set before, it would be wiped.
 */
using Engine;

/// <summary>A line with the name and the value of one of an item's stats.</summary>
public class UI_StatusTextBase : BComponent
{
    public static readonly Color STATUS_NAME_COLOR = Extension.FromBytes(240, 240, 240, 255);
    public static readonly Color STATUS_VALUE_COLOR = Extension.FromBytes(240, 240, 240, 255);

    private static readonly Color s_RandomStatusDefaultColor = Extension.FromBytes(237, 233, 237, 255);
    private static readonly Color[] s_RandomStatusColors =
    [
        Extension.FromBytes(255, 247, 191, 255), Extension.FromBytes(80, 180, 40, 255), Extension.FromBytes(80, 140, 255, 255),
        Extension.FromBytes(190, 60, 210, 255), Extension.FromBytes(220, 210, 50, 255), Extension.FromBytes(190, 40, 40, 255),
    ];

    [Optional] public Label? m_statusName;
    [Optional] public Label? m_statusValue;

    /// <summary>
    /// Grades 1 to 6 take entries 0 to 5, and 99 takes the last entry, the same colour as grade 6.
    /// Zero, negative and other grades get the default. The range is written out, so it has to
    /// follow the array if colours are added.
    /// </summary>
    public static Color GetRandomStatusColor(int grade) => grade switch
    {
        99 => s_RandomStatusColors[^1],
        >= 1 and <= 6 => s_RandomStatusColors[grade - 1],
        _ => s_RandomStatusDefaultColor,
    };

    /// <summary>
    /// A template may leave a label out; the text is then dropped without an error. The same goes
    /// for SetColor.
    /// </summary>
    public static void SetText(Label? text, string value)
    {
        if (text.Exists())
            text.Text = value;
    }

    public static void SetColor(Label? text, Color value)
    {
        if (text.Exists())
            text.Color = value;
    }

    public virtual void UpdateView(string statusName, Color statusNameColor, string statusValue, Color statusValueColor)
    {
        SetText(m_statusName, statusName);
        SetColor(m_statusName, statusNameColor);
        SetText(m_statusValue, statusValue);
        SetColor(m_statusValue, statusValueColor);
    }

    public void UpdateView(string statusName, string statusValue, int grade) =>
        UpdateView(statusName, GetRandomStatusColor(grade), statusValue, GetRandomStatusColor(grade));

    public void UpdateView(StatusObjectData stat) => UpdateView(stat.Name, stat);

    /// <summary>
    /// The stat's OptionGrade decides the colour of both name and value.
    /// </summary>
    public void UpdateView(string statusName, StatusObjectData stat) => UpdateView(statusName, stat.GetDisplayString(), stat.OptionGrade);

    public void UpdateView(string statusName, Color statusNameColor, StatusObjectData stat, Color statusValueColor) =>
        UpdateView(statusName, statusNameColor, stat.GetDisplayString(), statusValueColor);
}

/// <summary>A stat line that can add a difference, a wing's level bonus or a soul item's amplification.</summary>
public class UI_StatusText : UI_StatusTextBase
{
    [Optional] public Label? m_addValue;
    [Optional] public Label? m_levelAddValue;
    [Optional] public Label? m_AmplifyValue;

    public override void UpdateView(string statusName, Color statusNameColor, string statusValue, Color statusValueColor)
    {
        base.UpdateView(statusName, statusNameColor, statusValue, statusValueColor);
        // A line can be filled again for another stat, so what the previous one added is emptied
        // or hidden here.
        SetText(m_addValue, "");
        if (m_levelAddValue.Exists())
            m_levelAddValue.Owner.Active = false;
        if (m_AmplifyValue.Exists())
            m_AmplifyValue.Owner.Active = false;
    }

    public void UpdateView(string statusName, Color statusNameColor, string statusValue, Color statusValueColor, string addStatusValue)
    {
        // Runs first because it empties m_addValue; the other way round the difference would be
        // lost.
        UpdateView(statusName, statusNameColor, statusValue, statusValueColor);
        SetText(m_addValue, addStatusValue);
    }

    public void UpdateView(string statusName, string statusValue, int grade, string addStatusValue)
    {
        UpdateView(statusName, statusValue, grade);
        SetText(m_addValue, addStatusValue);
    }

    public void UpdateView(StatusObjectData stat, bool isPictorial) => UpdateView(stat.Name, stat, isPictorial);

    public void UpdateView(string statusName, StatusObjectData stat, bool isPictorial)
    {
        // Hides the former bonus before the next call may show one; a zero bonus or a pictorial
        // then leaves it hidden.
        UpdateView(statusName, stat);
        SetLevelAddValue(stat, isPictorial);
    }

    /// <summary>For wings and soul items only.</summary>
    public void UpdateView(string statusName, Color statusNameColor, StatusObjectData stat, Color statusValueColor, bool isPictorial, bool isWing, bool isSoulItem)
    {
        // For other items the call leaves the line as it was, earlier text included.
        if (!isWing && !isSoulItem)
            return;

        UpdateView(statusName, statusNameColor, stat, statusValueColor);
        // Wing goes before soul item: if both are set, only the level bonus is considered. An
        // amplification of 0 stays hidden.
        if (isWing)
            SetLevelAddValue(stat, isPictorial);
        else if (m_AmplifyValue.Exists() && stat.AmplifyValue != 0)
            (m_AmplifyValue.Owner.Active, m_AmplifyValue.Text) = (true, stat.GetAmplifyString());
    }

    public void SetLevelAddValue(StatusObjectData stat, bool isPictorial)
    {
        // Only switches the bonus on. Called alone with a zero bonus or for a pictorial, it leaves
        // whatever is showing; hiding is the work of UpdateView.
        if (m_levelAddValue.Exists() && stat.m_LevelAddValue != 0 && !isPictorial)
            (m_levelAddValue.Owner.Active, m_levelAddValue.Text) = (true, stat.GetLevelAddValueString());
    }
}

/// <summary>A stat line that can stand for a random option which an upgrade is going to add.</summary>
public sealed class UI_StatusTextForEquipDevelopUpgrade : UI_StatusText
{
    public SceneObject m_StatusOptionObject;
    public SceneObject m_NewRandomMarkerObject;

    public override void UpdateView(string statusName, Color statusNameColor, string statusValue, Color statusValueColor)
    {
        base.UpdateView(statusName, statusNameColor, statusValue, statusValueColor);
        (m_StatusOptionObject.Active, m_NewRandomMarkerObject.Active) = (true, false);
    }

    /// <summary>
    /// Option and marker trade places: the marker stands in for the line until the next UpdateView
    /// swaps them back.
    /// </summary>
    public void SetNewOptionMarker() => (m_StatusOptionObject.Active, m_NewRandomMarkerObject.Active) = (false, true);
}

/// <summary>A stat line that can be marked as newly rolled.</summary>
public sealed class UI_StatusTextForItemInfoPopup : UI_StatusText
{
    public SceneObject m_NewRandomMarker;
    public SceneObject m_NewRandomIndicator;

    public override void UpdateView(string statusName, Color statusNameColor, string statusValue, Color statusValueColor)
    {
        base.UpdateView(statusName, statusNameColor, statusValue, statusValueColor);
        m_NewRandomMarker.Active = m_NewRandomIndicator.Active = false;
    }

    /// <summary>
    /// The marker joins the line instead of replacing it. Call this after UpdateView, which
    /// switches both objects off.
    /// </summary>
    public void SetNewOptionMarker() => m_NewRandomMarker.Active = m_NewRandomIndicator.Active = true;
}

public sealed class UI_StatusNameSlot : ScrollViewSlot
{
    public Label m_StatusName;

    /// <summary>
    /// Data that is null or not a string empties the label, so no former name remains; the
    /// selection has no effect.
    /// </summary>
    public override void UpdateView(object? data, bool isSelected) => m_StatusName.Text = data as string ?? "";
}

/// <summary>The caption of a level's reward in a cut-scene.</summary>
[PlainTemplate(false)]
public sealed class UI_LevelupReward : UIBase
{
    public Label m_TextBox;
    public ImageFader Fader;

    public void SetText(string text) => m_TextBox.Text = text;
}
