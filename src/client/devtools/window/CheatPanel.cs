using System.Globalization;

/// <summary>What a line of a cheat panel does with the text that was typed into it.</summary>
/// <param name="Hint">What to type; null when it takes no text.</param>
public sealed record CheatAction(string Name, Action<string> Run, string? Hint = null);

/// <summary>A tab of the cheat window: one line for each thing that it can do.</summary>
public abstract class CheatPanel : UIBase
{
    private const string Title = "알림";
    private const string WrongInput = "입력이 올바르지 않습니다.";
    protected const string NoInput = "입력을 해주세요.";

    /// <summary>Copied for every action.</summary>
    public UI_CheatLine m_Line;

    protected abstract IEnumerable<CheatAction> Actions { get; }

    /// <summary>In the order of the actions.</summary>
    public List<UI_CheatLine> Lines { get; } = [];

    public override void OnAwake()
    {
        foreach (var action in Actions)
        {
            var line = m_Line.Owner.Copy(m_Line.Owner.Parent).Get<UI_CheatLine>()!;
            line.Show(action);
            Lines.Add(line);
        }
        m_Line.Owner.Active = false;
    }

    protected static void Send(E_CHEAT_TYPE type, object? argument = null) => CheatManager.instance.SendPacket(type, argument ?? "");

    protected static void Notify(string text) => UI_BMessageBox.Show(Title, text);

    protected static void Refuse(string example = "") => Notify(example == "" ? WrongInput : $"{WrongInput} EX) {example}");

    /// <summary>A cheat without a text.</summary>
    protected static CheatAction Cheat(string name, E_CHEAT_TYPE type) => new(name, _ => Send(type));

    /// <param name="read">Makes the argument of what was typed, or null to refuse it.</param>
    /// <param name="example">Shown with a refusal.</param>
    protected static CheatAction Cheat(string name, E_CHEAT_TYPE type, string hint, Func<string, string?> read, string example = "") => new(name, text =>
    {
        if (read(text) is { } argument)
            Send(type, argument);
        else if (text == "")
            Notify(NoInput);
        else
            Refuse(example);
    }, hint);

    protected static string AsTyped(string text) => text;

    protected static string? Whole(string text) => WholeUpTo(int.MaxValue)(text);

    protected static Func<string, string?> WholeUpTo(long most) => text =>
        TryRead(text, out var number) && number <= most ? number.ToString(CultureInfo.InvariantCulture) : null;

    protected static string? Long(string text) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number.ToString(CultureInfo.InvariantCulture) : null;

    /// <summary>Passes the text on as it is when it begins with so many whole numbers, or has just these words.</summary>
    protected static Func<string, string?> Numbers(int count, bool andNoMore = false) => text =>
    {
        var words = text.Split(' ');
        return (andNoMore ? words.Length == count : words.Length >= count) && words.Take(count).All(static word => TryRead(word, out _)) ? text : null;
    };

    /// <summary>The next reply that lets the player join a map loads it.</summary>
    protected static void LoadWhenJoined() => ClientLoading.On_SC_JoinField_Common = static (result, map) =>
    {
        if (result == E_RESULT.SUCCESSED)
            SceneManager.instance.LoadScene((int)map);
        return result;
    };

    protected static bool TryRead(string text, out int number) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
}
