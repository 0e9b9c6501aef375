/*
 * Drives buttons, toggles, sliders, text fields and drop-downs the way a player would, through
 * made-up mouse and keyboard input. A test builds its controls with MakeControl, feeds input
 * through Mouse, ClickAt, Type or Display.NextInput, and lets frames pass with Step. Callbacks
 * write to the shared list told, so comparing it checks what was reported, how often and in which
 * order. Positions count from the middle of the screen.
 */
using Engine;

namespace Tests;

public class ControlTests : CanvasTest
{
    private readonly List<string> told = [];

    private T MakeControl<T>(float x = 0, float y = 0, float width = 100, float height = 50) where T : Control
    {
        var control = Make<T>(x, y, width, height);
        control.Owner.Add<Image>();
        return control;
    }

    [Fact]
    public void A_button_that_may_not_be_used_is_pressed_but_not_clicked()
    {
        var button = MakeControl<HoldButton>();
        button.OnClick.Add(() => told.Add("click"));
        ClickAt(0, 0);
        button.Interactable = false;
        ClickAt(0, 0);
        button.Interactable = true;
        var group = Screen.Add<Group>();
        group.TakesInput = false;
        ClickAt(0, 0);
        // Three clicks reach the button, but only the first came while both the button and its
        // group took input. The presses are counted all the same.
        Assert.Equal(["click"], told);
        Assert.Equal(3, button.Presses);

        group.TakesInput = true;
        Mouse(0, 0, pressed: true);
        Assert.True(button.IsPressed);
        // A button that is switched off while held must let go at once; no frame passes before the
        // check.
        button.Owner.Active = false;
        Assert.False(button.IsPressed);
    }

    private sealed class HoldButton : Button
    {
        public int Presses { get; private set; }

        public override void WhenPressed(Pointer pointer)
        {
            base.WhenPressed(pointer);
            Presses++;
        }
    }

    [Fact]
    public void Setting_a_value_by_code_tells_only_of_real_changes_and_may_be_answered()
    {
        var toggle = MakeControl<Toggle>();
        toggle.OnChange.Add(on => told.Add($"toggle {on}"));
        (toggle.IsOn, toggle.IsOn) = (true, true);
        toggle.Switch(false, notify: false);

        var slider = MakeControl<Slider>();
        slider.Max = 10;
        slider.WholeNumbers = true;
        slider.OnChange.Add(value => told.Add($"slider {value}"));
        // 3.2 is rounded to 3 and told, setting 3 again is no change, and 99 is limited to Max and
        // told as 10.
        slider.Value = 3.2f;
        slider.Value = 3;
        slider.Value = 99;

        var input = MakeControl<TextInput>();
        input.CharacterLimit = 4;
        input.OnChange.Add(text =>
        {
            told.Add($"text {text}");
            // Sets the text from within its own callback. "banana" is cut to "bana", the callback
            // makes it "bn" and is called again, and then there is no "a" left to remove, so the
            // unchanged text ends the recursion.
            input.Text = text.Replace("a", "", StringComparison.Ordinal);
        });
        input.Text = "banana";
        Assert.Equal(["toggle True", "slider 3", "slider 10", "text bana", "text bn"], told);
    }

    [Fact]
    public void Of_a_toggle_group_one_is_on()
    {
        var group = Screen.Add<ToggleGroup>();
        var (first, second) = (MakeControl<Toggle>(-200), MakeControl<Toggle>(200));
        foreach (var toggle in new[] { first, second })
        {
            // The group is set while the toggle is inactive, so joining it has to work when the
            // toggle becomes active.
            toggle.Owner.Active = false;
            toggle.Group = group;
            toggle.Owner.Active = true;
            toggle.OnChange.Add(on => told.Add($"{(toggle == first ? "first" : "second")} {on}"));
        }
        ClickAt(-200, 0);
        ClickAt(200, 0);
        // A second click on the chosen toggle must not switch it off. The list shows this: it ends
        // with "second True", and the former choice was told to be off before the new one was told
        // to be on.
        ClickAt(200, 0);
        Assert.Same(second, group.Chosen);
        Assert.Equal(["first True", "first False", "second True"], told);
    }

    [Fact]
    public void A_slider_follows_the_pointer_along_its_track()
    {
        var slider = MakeControl<Slider>(width: 200);
        slider.Handle = Make<Box>(width: 20, height: 20, below: slider);
        slider.Handle.Owner.Add<Image>();
        slider.Value = 0.5f;
        Mouse(0, 0, pressed: true);
        Mouse(50, 0, pressed: true);
        // The track runs from -100 to 100, so 50 gives 150 / 200 = 0.75. At 500 the pointer is far
        // outside, but the held slider still follows and stops at 1.
        Assert.Equal(0.75f, slider.Value, 0.001f);
        Mouse(500, 0, pressed: true);
        Assert.Equal(1, slider.Value);
        Mouse(0, 0);

        slider.Toward = Toward.Left;
        ClickAt(-100, 0);
        Assert.Equal(1, slider.Value);
        // Counted from the right end, 50 lies at (100 - 50) / 200 = 0.25.
        ClickAt(50, 0);
        Assert.Equal(0.25f, slider.Value, 0.001f);
    }

    [Fact]
    public void A_text_field_takes_committed_text_keys_and_the_clipboard()
    {
        var input = MakeControl<TextInput>(width: 300);
        input.Label = Make<Label>(width: 290, below: input);
        input.OnEndEdit.Add(text => told.Add($"end {text}"));
        input.OnSubmit.Add(text => told.Add($"submit {text}"));
        // No field has been clicked yet, so this text must not turn up in it later.
        Type("lost");
        ClickAt(0, 0);
        Assert.True(Display.IsWriting);
        Type("ひら가나😀\u0007x");
        // The control character is dropped. The two Backspaces that follow take the x and then the
        // whole emoji, which is two chars in a string; Home and Delete remove the first letter.
        Assert.Equal("ひら가나😀x", input.Text);
        Type("", Key.Backspace);
        Type("", Key.Backspace);
        Type("", Key.Home);
        Type("", Key.Delete);
        Assert.Equal("ら가나", input.Label.Text);
        Step();
        Assert.InRange(Display.ComposesAt.X, 595, 615);
        Assert.Equal(374, Display.ComposesAt.Y, 1f);

        Display.NextInput.KeysDown[Key.LeftControl] = true;
        // With Control held, the letters a, x and v are commands and must not be written as text.
        Type("a", Key.A);
        Type("x", Key.X);
        Assert.Equal(("", "ら가나"), (input.Text, Display.Clipboard));
        Type("v", Key.V);
        // Let go in the same frame, or down and up within one.
        Display.NextInput.KeysDown.Clear();
        // Control is no longer down when the frame is handled, yet V still pastes, which gives the
        // text a second time.
        Type("", Key.V);
        Assert.Equal("ら가나ら가나", input.Text);
        // Control, A and C all go down within one frame and still select and copy everything.
        // Right then drops the selection, so the next letter does not replace it.
        Type("", Key.LeftControl, Key.A, Key.C);
        Assert.Equal("ら가나ら가나", Display.Clipboard);
        Type("", Key.Right);

        // A letter and the command after it, in one slow frame, and a word that a command ends.
        Display.NextInput.KeysDown[Key.LeftControl] = true;
        Type("b", Key.B, Key.LeftControl, Key.C);
        // The word arrives in the same frame as the command, and it must be written and not
        // swallowed.
        Type("글", Key.C);
        Assert.Equal("ら가나ら가나b글", input.Text);
        Display.NextInput.KeysDown.Clear();
        Type("", Key.Backspace);
        Type("", Key.Backspace);

        Type("", Key.Enter);
        Assert.Equal(["submit ら가나ら가나", "end ら가나ら가나"], told);
        // The field used this Enter itself, so the rest of the game must not see it. The next one,
        // with no field open, is passed on; Escape below works the same way.
        Assert.False(Pointers.EnterPressed || Display.IsWriting);
        Type("", Key.Enter);
        Assert.True(Pointers.EnterPressed);
        ClickAt(0, 0);
        Type("!");
        Type("", Key.Escape);
        // Escape takes back the "!" and restores the text from before the editing began.
        Assert.Equal("ら가나ら가나", input.Text);
        Assert.False(Pointers.BackPressed);
        Type("", Key.Escape);
        Assert.True(Pointers.BackPressed);

        // All in one frame.
        input.Text = "";
        ClickAt(0, 0);
        // Keys and letters are matched in order: h, i, Backspace and o make "ho", Enter submits
        // it, and the x comes too late to be written.
        Display.NextInput.Type([Key.H, Key.I, Key.Backspace, Key.O, Key.Enter, Key.X], "hiox");
        Step();
        Assert.Equal("submit ho", told[^2]);
        Assert.Equal("ho", input.Text);

        // A whole book, by mistake: it is there within the frame.
        ClickAt(0, 0);
        Display.Clipboard = new('本', 300_000);
        Type("", Key.LeftControl, Key.V);
        // The label gets only the few letters around the visible part, which keeps a text of
        // 300,000 letters from being laid out as a whole.
        Assert.InRange(input.Label.Text.Length, 5, 30);
    }

    [Fact]
    public void A_field_with_many_lines_shows_the_one_that_is_written()
    {
        var input = MakeControl<TextInput>(width: 300, height: 60);
        (input.Label, input.Multiline) = (Make<Label>(width: 290, height: 60, below: input), true);
        input.Label.Align = Align.TopLeft;
        ClickAt(0, 0);
        input.Text = string.Join('\n', Enumerable.Range(1, 12));
        Type("", Key.End);
        var hidden = input.Label.Box.Place.Y;
        // Twelve lines do not fit into a height of 60, so the label moves up until the last one
        // shows. Going one line up stays within view and moves nothing; Home leads back to the
        // very beginning.
        Assert.InRange(hidden, 60, 600);
        Type("", Key.Up);
        Assert.Equal(hidden, input.Label.Box.Place.Y, 0.01f);
        Type("", Key.Home);
        Assert.Equal(0, input.Label.Box.Place.Y);
        Type("", Key.End);
        // A shorter text must also take back the shift, or its only line would lie out of sight.
        input.Text = "1";
        Assert.Equal(0, input.Label.Box.Place.Y);

        // Unlike a line, a letter is not written anew at once.
        Type("!");
        Type("", Key.Escape);
        Assert.Equal("1!", input.Text);
    }

    [Fact]
    public void A_key_that_is_still_held_when_a_text_field_opens_writes_nothing()
    {
        var input = MakeControl<TextInput>(width: 300);
        input.Label = Make<Label>(width: 290, below: input);
        Display.NextInput.KeysDown[Key.W] = true;
        ClickAt(0, 0);
        // Text without a newly pressed key is what a held key repeats. W went down before the
        // field opened, so its letters are ignored, while a fresh A is written.
        Type("w");
        Type("w");
        Assert.Equal("", input.Text);
        Type("a", Key.A);
        Assert.Equal("a", input.Text);
    }

    /// <param name="frames">What windows report with an input method: letters of keys, then after a slash the text; "&lt;" is Backspace, "!" Enter, "^" Escape, "v" and "&gt;" the keys that go down a list and along a word.</param>
    [Theory]
    [InlineData("n i h o n g o !/日本語", "_日本語", null)]
    [InlineData("n i h o n g o ! / /日本語 /", "_日本語", null)]
    [InlineData("n i h o n g o !/日本語 !", "_日本語", "_日本語")]
    [InlineData("a i < < <", "", null)]
    [InlineData("g k s r/한 m f !/글", "_한글", "_한글")]
    [InlineData("g k s r /한 m f ! / /글", "_한글", "_한글")]
    [InlineData("g k s r/한 <", "_한", null)]
    [InlineData("a b/a /b !", "_ab", "_ab")]
    [InlineData("a ! / / / / / /", "_", "_")]
    [InlineData("a i v v v !/愛", "_愛", null)]
    [InlineData("a i > > > !/愛", "_愛", null)]
    [InlineData("a i k ^ !/あい", "_あい", null)]
    [InlineData("a ^ !/あ", "_あ", null)]
    [InlineData("a i k ^ ^ ^", "", null)]
    [InlineData("e/€ <", "_", null)]
    [InlineData("a/a /가 <", "_a", null)]
    public void What_an_input_method_composes_keeps_its_keys(string frames, string text, string? submitted)
    {
        var input = MakeControl<TextInput>(width: 300);
        input.Label = Make<Label>(width: 290, below: input);
        input.OnSubmit.Add(value => told.Add(value));
        ClickAt(0, 0);
        // Text that is already there shows whether a key meant for the composed word reaches the
        // field by mistake. In "a i < < <" two Backspaces take the composed letters and only the
        // third takes the underscore.
        Type("_");
        foreach (var frame in frames.Split(' '))
        {
            // Without a slash the frame holds keys alone; "/글" has no keys and only text.
            var (keys, typed) = frame.Split('/') is [var first, var second] ? (first, second) : (frame, "");
            // The marks are handled first, so a small v means Down and not the letter. Other
            // characters become keys through their capital letter.
            Key[] pressed = [.. keys.Select(static key => key switch { '<' => Key.Backspace, '!' => Key.Enter, '^' => Key.Escape, 'v' => Key.Down, '>' => Key.Right, _ => (Key)char.ToUpperInvariant(key) })];
            foreach (var key in pressed)
                Display.NextInput.KeysPressed[key] = true;
            Display.NextInput.Type(pressed, typed);
            // Four frames pass after each report, so text may come well after its key. A lone "/"
            // is pure waiting: in "a ! / / / / / /" no text ever comes, and the Enter must then
            // submit after all.
            Step(4);
        }
        Assert.Equal((text, submitted), (input.Text, told.LastOrDefault()));
    }

    [Fact]
    public void A_word_that_is_being_composed_goes_to_the_field_that_is_clicked_and_keeps_its_Enter()
    {
        var (first, second) = (MakeControl<TextInput>(width: 100), MakeControl<TextInput>(x: 200, width: 100));
        second.OnSubmit.Add(told.Add);
        ClickAt(0, 0);
        // A key without text is how a word begins to be composed. The word arrives only after the
        // click, so it belongs to the second field, and the Enter that comes with it only confirms
        // the word. It takes another Enter to submit.
        Display.NextInput.KeysPressed[Key.A] = true;
        Step();
        ClickAt(200, 0);
        Type("あ", Key.Enter);
        Assert.Equal(("", "あ"), (first.Text, second.Text));
        Assert.Empty(told);
        Type("", Key.Enter);
        Assert.Equal(["あ"], told);
    }

    [Fact]
    public void A_word_that_is_being_composed_is_in_its_field_before_the_button_is_clicked()
    {
        var input = MakeControl<TextInput>(width: 100);
        var button = MakeControl<Button>(x: 200);
        button.OnClick.Add(() => told.Add(input.Text));
        ClickAt(0, 0);
        Type("김");
        Display.NextInput.KeysPressed[Key.S] = true;
        Step();
        // The click ends the composing, and the unfinished word has to be in the field before
        // OnClick reads it.
        Display.ComposedWord = "나";
        ClickAt(200, 0);
        Assert.Equal(["김나"], told);

        // Nothing is left of it that would hold the next Enter.
        ClickAt(0, 0);
        input.OnSubmit.Add(told.Add);
        Type("", Key.Enter);
        Assert.Equal(["김나", "김나"], told);
    }

    [Fact]
    public void A_drop_down_lists_its_options_above_all_and_closes_on_a_choice_or_a_press_elsewhere()
    {
        var list = Make<Column>(0, -150, 100, 200);
        list.Owner.Active = false;
        var item = Make<DropDownItem>(below: list);
        item.Owner.Add<Image>();
        var dropDown = MakeControl<DropDown>();
        dropDown.List = list.Owner;
        dropDown.Options = ["low", "middle", "high"];
        dropDown.OnChange.Add(value => told.Add($"chose {value}"));
        // Made last and lying over the place of the list, so the list is reachable only if it
        // opens above everything else.
        var cover = Make<Image>(0, -150, 300, 250);

        ClickAt(0, 0);
        Assert.True(dropDown.IsOpen);
        // The list is 200 high around -150, so it begins at -50. Items are 50 high, which puts the
        // middle of the second one, value 1, at -125.
        ClickAt(0, -125);
        Assert.False(dropDown.IsOpen);
        Assert.Equal(["chose 1"], told);

        ClickAt(0, 0);
        ClickAt(500, 0);
        Assert.False(dropDown.IsOpen);
        Step();
        // This is the same point, 360 - 125 = 235. With the list closed, the cover must be hit
        // there again.
        Assert.Same(cover, CanvasSystem.Running!.HitAt(new(640, 235)));
    }
}
