/*
 * Builds the field boss command from toggles and value fields, and sends whatever the command box
 * then holds. Rebuild writes the box from scratch at the start and whenever it is called, so edits
 * by hand last only until the next call.
 */
using System.Globalization;
using System.Text;
using Engine;

/// <summary>Brings the field bosses now. Options make up a command, which can be edited before it goes.</summary>
public sealed class UI_Cheat_FieldBoss : UIBase
{
    /// <summary>
    /// The position ties each option to its toggle, its value field and its CommandArgumentTypes
    /// member, so all of them must keep the same order.
    /// </summary>
    private static readonly string[] m_CommandArguments = ["-g", "-t", "-rr", "-ti", "-hri", "-tri", "-show"];

    public enum CommandArgumentTypes
    {
        AllRegion = 0,
        Time = 1,
        RecordReset = 2,
        TimeIndex = 3,
        HollinRuleIndex = 4,
        TarskRuleIndex = 5,
        Show = 6,
        Count = 7,
    }

    public TextInput m_FieldBossOpenCommand;
    [KeyedBy(typeof(CommandArgumentTypes))] public Toggle[] m_CommandArgumentToggles = [];

    /// <summary>Missing for an option without a value. All values are whole numbers.</summary>
    [KeyedBy(typeof(CommandArgumentTypes))] public TextInput?[] m_CommandArgumentValueInputFields = new TextInput?[(int)CommandArgumentTypes.Count];

    public void OnClickSubmit() => CheatManager.instance.SendPacket(E_CHEAT_TYPE.FIELD_BOSS_OPEN, m_FieldBossOpenCommand.Text);

    public void Rebuild()
    {
        var command = new StringBuilder(128);
        for (var i = 0; i < m_CommandArguments.Length; i++)
        {
            var value = m_CommandArgumentValueInputFields[i];
            // An option is left out when it is off, or when it has a value field without a whole
            // number in it. With the first two on and 30 in the second's field, the result is "-g
            // -t 30".
            if (!m_CommandArgumentToggles[i].IsOn || (value.Exists() && !int.TryParse(value.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out _)))
                continue;

            command.Append(i == 0 ? "" : " ").Append(m_CommandArguments[i]);
            if (value.Exists())
                command.Append(' ').Append(value.Text.Trim());
        }
        m_FieldBossOpenCommand.Text = command.ToString();
    }

    protected override void WhenStarted() => Rebuild();
}
