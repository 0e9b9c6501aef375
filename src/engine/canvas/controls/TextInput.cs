using System.Numerics;

namespace Engine;

/// <summary>A field for text. It takes committed text, so Japanese and Korean come through the system's input method.</summary>
public class TextInput : Control, IDragTarget
{
    private string text = "";
    private string textBefore = "";
    private int caret;
    private int selectedFrom;
    private int shownFrom;
    private Caret? mark;

    /// <summary>No key has gone down since the writing began: those that are held repeat letters that were meant for something else.</summary>
    private bool isFresh;

    /// <summary>Raised for every real change, by the player or by code.</summary>
    public Signal<string> OnChange = new();

    /// <summary>The player pressed Enter.</summary>
    public Signal<string> OnSubmit = new();

    /// <summary>The field is no longer written in.</summary>
    public Signal<string> OnEndEdit = new();

    /// <summary>Shows the text.</summary>
    public Label? Label;

    /// <summary>Seen while there is no text.</summary>
    [Optional] public Graphic? Placeholder;

    /// <summary>Takes line breaks; else Enter ends the writing.</summary>
    public bool Multiline;

    /// <summary>In UTF-16 units; 0 sets none.</summary>
    public int CharacterLimit;

    /// <summary>What is typed after a click takes the place of what stands there, as an amount is seldom to be made longer.</summary>
    public bool ReplacesText;

    [Stored]
    public string Text
    {
        get => text;
        set => SetText(value ?? "");
    }

    public bool IsEditing
    {
        get;
        private set
        {
            field = value;
            CanvasSystem.Running?.Display.IsWriting = value;
        }
    }

    /// <summary>Index of the character before which the caret stands.</summary>
    public int CaretIndex
    {
        get => caret;
        set => MoveCaret(value, isSelecting: false);
    }

    internal (int Start, int End) Selection => (Math.Min(caret, selectedFrom), Math.Max(caret, selectedFrom));

    internal int ShownFrom => shownFrom;

    public void SelectAll()
    {
        selectedFrom = 0;
        MoveCaret(text.Length, isSelecting: true);
    }

    /// <summary>As long as the player writes in it.</summary>
    protected override bool IsHeld => IsEditing;

    public override void WhenSelected(Pointer? pointer)
    {
        if (IsEditing || !IsUsable)
            return;

        IsEditing = isFresh = true;
        textBefore = text;
        CanvasSystem.Running?.Pointers.Composition.Doubt();
        if (pointer is null)
            MoveCaret(text.Length, isSelecting: false);
        Show();
        ShowState();
    }

    public override void WhenDeselected(Pointer? pointer)
    {
        if (pointer is not null)
            CompleteWord();
        EndEdit();
    }

    public override void WhenPressed(Pointer pointer)
    {
        base.WhenPressed(pointer);
        if (!IsEditing)
            return;

        CompleteWord();
        CanvasSystem.Running?.Pointers.Composition.Doubt();
        if (ReplacesText)
            SelectAll();
        else
            MoveCaret(IndexAt(pointer.Position), isSelecting: false);
    }

    public virtual void WhenDragBegan(Pointer pointer) { }

    public virtual void WhenDragged(Pointer pointer)
    {
        if (IsEditing)
            MoveCaret(IndexAt(pointer.Position), isSelecting: true);
    }

    public virtual void WhenDragEnded(Pointer pointer) { }

    protected internal override void WhenEnabled()
    {
        base.WhenEnabled();
        if (Label.Exists())
            (Label.Tags, Label.Wrap) = (false, Multiline);
        Show();
    }

    protected internal override void WhenDisabled()
    {
        base.WhenDisabled();
        EndEdit();
    }

    /// <summary>What the player typed in this frame.</summary>
    internal void Type(RawInput input, Pointers pointers)
    {
        if (!IsEditing)
            return;

        if (Label.Exists())
            CanvasSystem.Running?.Display.ComposeAt(Label.Box.ToScreen(Caret.PlaceOf(Label, caret - shownFrom).Top));
        pointers.EnterPressed = false;
        isFresh &= input.KeysPressed.IsEmpty;
        if (isFresh && !input.KeysDown.IsEmpty)
            return;

        TakeText(input, pointers);
        if (!IsEditing)
            return;

        TakeKeys(input, pointers.Composition);
        if (pointers.BackPressed)
        {
            pointers.BackPressed = false;
            if (pointers.Composition.TakesEscape())
                return;

            // A line is soon typed again, a letter is not.
            if (!Multiline)
                Text = textBefore;
            pointers.Select(null);
        }
    }

    private void TakeText(RawInput input, Pointers pointers)
    {
        // The letters of commands are no text, but what was typed before them in the same frame is, and the word that they end.
        var isText = !input.IsCommandHeld || input.IsCommandPressed || input.Typed.Exists(static letter => letter > RawInput.Delete);
        var typed = pointers.Composition.Take(input);
        while (typed.Length > 0 && IsEditing)
        {
            var end = typed.IndexOfAny(RawInput.Backspace, RawInput.Delete, RawInput.Enter);
            if (isText && end != 0)
                Insert(new string(end < 0 ? typed : typed[..end]));
            if (end >= 0)
                Edit(typed[end], pointers);
            typed = typed[(end < 0 ? typed.Length : end + 1)..];
        }
    }

    private void TakeKeys(RawInput input, Composition composition)
    {
        var isSelecting = input.KeysDown[Key.LeftShift] || input.KeysDown[Key.RightShift];
        if (Hit(Key.Left))
            MoveCaret(Step(caret, -1), isSelecting);
        if (Hit(Key.Right))
            MoveCaret(Step(caret, 1), isSelecting);
        if (Multiline && Hit(Key.Up))
            MoveCaret(LineBeside(-1), isSelecting);
        if (Multiline && Hit(Key.Down))
            MoveCaret(LineBeside(1), isSelecting);
        if (Hit(Key.Home))
            MoveCaret(0, isSelecting);
        if (Hit(Key.End))
            MoveCaret(text.Length, isSelecting);
        if (input.KeysRepeated[Key.Backspace] && !composition.TakesDeletion())
            Delete(-1);
        if (input.KeysRepeated[Key.Delete] && !composition.TakesDeletion())
            Delete(1);
        if (input.IsCommandHeld)
            Command(input);

        bool Hit(Key key) => (input.KeysPressed[key] || input.KeysRepeated[key]) && !composition.TakesMove();
    }

    private void Edit(char key, Pointers pointers)
    {
        if (key == RawInput.Backspace)
            Delete(-1);
        else if (key == RawInput.Delete)
            Delete(1);
        else if (Multiline)
            Insert("\n");
        else
            Submit(pointers);
    }

    private void Command(RawInput input)
    {
        if (input.KeysPressed[Key.A])
            SelectAll();
        var (start, end) = Selection;
        if ((input.KeysPressed[Key.C] || input.KeysPressed[Key.X]) && start < end && CanvasSystem.Running is { } system)
            system.Display.Clipboard = text[start..end];
        if (input.KeysPressed[Key.X])
            Replace(start, end, "");
        if (input.KeysPressed[Key.V])
            Insert(CanvasSystem.Running?.Display.Clipboard ?? "");
    }

    private void Submit(Pointers pointers)
    {
        OnSubmit.Raise(text);
        if (pointers.Selected == Owner)
            pointers.Select(null);
    }

    /// <summary>A press elsewhere ends the word that is being composed. It belongs here, and the button that was pressed may ask for it.</summary>
    private void CompleteWord()
    {
        if (!IsEditing || CanvasSystem.Running is not { Pointers.Composition: var composition, Display: var display }
            || display.TakeComposedWord(composition.IsUnderWay) is not { Length: > 0 } word)
            return;

        composition.Forget();
        Insert(word);
    }

    private void EndEdit()
    {
        if (!IsEditing)
            return;

        IsEditing = false;
        shownFrom = selectedFrom = caret = 0;
        Show();
        ShowState();
        OnEndEdit.Raise(text);
    }

    private void SetText(string wanted)
    {
        if (MayNotify)
            wanted = Cut(Clean(wanted), CharacterLimit);
        if (wanted == text)
            return;

        text = wanted;
        (caret, selectedFrom) = (Math.Min(caret, text.Length), Math.Min(selectedFrom, text.Length));
        Show();
        if (MayNotify)
            OnChange.Raise(text);
    }

    private void Insert(string typed)
    {
        var (start, end) = Selection;
        typed = Clean(typed);
        if (CharacterLimit > 0)
            typed = Cut(typed, Math.Max(0, CharacterLimit - text.Length + end - start), orNothing: true);
        Replace(start, end, typed);
    }

    private void Delete(int direction)
    {
        var (start, end) = Selection;
        if (start == end)
            (start, end) = direction < 0 ? (Step(start, -1), end) : (start, Step(end, 1));
        Replace(start, end, "");
    }

    private void Replace(int start, int end, string by)
    {
        if (start == end && by.Length == 0)
            return;

        // The caret moves first: a listener may set the text once more.
        var changed = string.Concat(text.AsSpan(0, start), by, text.AsSpan(end));
        var before = text;
        text = changed;
        caret = selectedFrom = start + by.Length;
        Show();
        if (changed != before)
            OnChange.Raise(changed);
    }

    /// <summary>Control characters never come in; line breaks only where there are lines.</summary>
    private string Clean(string typed)
    {
        if (!typed.AsSpan().ContainsAnyInRange('\0', '\u001F') && !typed.Contains('\u007F'))
            return typed;

        typed = typed.Replace("\r\n", "\n", StringComparison.Ordinal);
        return string.Concat(typed.Where(letter => !char.IsControl(letter) || (letter == '\n' && Multiline)));
    }

    /// <summary>Never cuts a character in two.</summary>
    private static string Cut(string typed, int limit, bool orNothing = false)
    {
        if ((limit <= 0 && !orNothing) || typed.Length <= limit)
            return typed;
        return typed[..(limit > 0 && char.IsHighSurrogate(typed[limit - 1]) ? limit - 1 : limit)];
    }

    private int Step(int index, int direction)
    {
        var next = Math.Clamp(index + direction, 0, text.Length);
        return next > 0 && next < text.Length && char.IsSurrogatePair(text[next - 1], text[next]) ? next + direction : next;
    }

    private void MoveCaret(int index, bool isSelecting)
    {
        caret = Math.Clamp(index, 0, text.Length);
        if (!isSelecting)
            selectedFrom = caret;
        Show();
    }

    private int IndexAt(Vector2 pixel)
    {
        if (!Label.Exists())
            return text.Length;
        return shownFrom + Caret.IndexAt(Label, Label.Box.FromScreen(pixel));
    }

    private int LineBeside(int direction)
    {
        if (!Label.Exists())
            return caret;

        var (top, height) = Caret.PlaceOf(Label, caret - shownFrom);
        return shownFrom + Caret.IndexAt(Label, top - new Vector2(0, height * (direction + 0.5f)));
    }

    /// <summary>Brings label, placeholder and caret in line with the state.</summary>
    private void Show()
    {
        if (Placeholder.Exists())
            Placeholder.Enabled = text.Length == 0;
        if (!Label.Exists())
            return;

        ScrollToCaret(Label);
        Label.Text = text[shownFrom..];
        if (Multiline)
            ScrollToLine(Label);
        if (IsEditing && !mark.Exists())
            mark = Caret.On(Label, this);
        if (mark.Exists())
            mark.Refresh();
    }

    /// <summary>A line that is too long for the field shows the part around the caret.</summary>
    private void ScrollToCaret(Label label)
    {
        shownFrom = Math.Min(shownFrom, caret);
        if (Multiline || !IsEditing)
        {
            shownFrom = 0;
            return;
        }
        // Back from the caret: all the text before it may be a whole book that was pasted.
        var first = caret;
        while (first > shownFrom && Step(first, -1) is var before && label.Measure(text.AsSpan(before, caret - before)).X <= label.Box.Width)
            first = before;
        shownFrom = first;
    }

    /// <summary>Lines that are too many for the field move up as far as the caret needs.</summary>
    private void ScrollToLine(Label label)
    {
        var area = label.Box.Rect;
        var (top, height) = Caret.PlaceOf(label, caret);
        var (least, most) = (area.Y - top.Y + height, Math.Min(area.Top - top.Y, label.Lay().Size.Y - area.Height));
        var offset = IsEditing ? Math.Max(0, Math.Max(least, Math.Min(label.Box.Place.Y, most))) : 0;
        label.Box.Place = label.Box.Place with { Y = offset };
    }
}
