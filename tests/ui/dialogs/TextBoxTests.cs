/*
 * Checks what the writing boxes accept, keep, charge for and send. Most tests assign to an input's
 * Text, which runs the box's own checks as typing would, and then read back what was kept or which
 * elements changed. Sending is observed through a callback or through the message line that
 * appears instead.
 */
using Engine;
using TabType = UI_GuildBoard_Situation.TabType;

namespace Tests.UI;

/// <summary>Boxes in which the player writes.</summary>
public class TextBoxTests : UITest
{
    [Theory]
    [InlineData("one\ntwo\nthree\nfour\nfive", true)]
    [InlineData("one\ntwo\nthree\nfour\nfive\nsix", false)]
    public void A_guild_text_has_five_lines(string text, bool isTaken)
    {
        var box = Manager.New<UI_BMessageBox_Input>();
        box.UpdateView(TabType.Notice, "old");
        box.m_uiWriteInput.Text = text;
        // A refused text leaves the former one in place; nothing is cut to fit. Five lines hold
        // four breaks, and the fifth break is refused.
        Assert.Equal(isTaken ? text : "old", box.m_uiWriteInput.Text);
        // One character over the limit and without a line break, so only the length can be the
        // reason for refusing it.
        box.m_uiWriteInput.Text = new('a', UI_BMessageBox_Input.LIMIT_TEXT_COUNT + 1);
        Assert.Equal(isTaken ? text : "old", box.m_uiWriteInput.Text);
    }

    /// <summary>
    /// Changing an existing introduction costs, while keeping or emptying it does not. With no
    /// former introduction the price is shown even for an empty text.
    /// </summary>
    [Theory]
    [InlineData("ours", "ours", false)]
    [InlineData("ours", "ours!", true)]
    [InlineData("ours", "", false)]
    [InlineData("", "", true)]
    [InlineData("", "new", true)]
    public void Only_a_new_introduction_costs(string old, string written, bool costs)
    {
        var box = Manager.New<UI_BMessageBox_Input>();
        box.UpdateView(TabType.Intro, old);
        // Writes something else first, so the next assignment is a real change even where the text
        // equals the old one.
        box.m_uiWriteInput.Text = "x";
        box.m_uiWriteInput.Text = written;
        Assert.Equal(costs, box.m_goPay.Active);
    }

    [Fact]
    public void A_mail_does_not_go_twice_in_a_row_unless_it_was_refused()
    {
        var sent = new List<string>();
        // The second mail repeats the one just sent and is dropped. The fourth equals the first
        // but follows one to B, so it goes. The blank one is not sent.
        foreach (var (receiver, text) in ((string, string)[])[("A", "hello"), ("A", "hello"), ("B", "hello"), ("A", "hello"), ("A", " ")])
            Write(receiver, text);
        Assert.Equal(["A12 hello", "B12 hello", "A12 hello"], sent);

        // The refusal makes the box forget its last mail, so the same text to A may go again as
        // the fourth.
        PacketFlow.Recv_SC_MailSend(new() { result = E_RESULT.FAILED_STACK_FULL });
        Write("A", "hello");
        Assert.Equal(4, sent.Count);

        void Write(string receiver, string text)
        {
            // Each mail gets a new box, so the memory of the last one has to outlive the box that
            // sent it.
            var box = Manager.New<UI_BMessageBox_Write>();
            box.SetReceiver(receiver, 1, 2);
            box.OnOK = (text, receiver, user, character) => sent.Add($"{receiver}{user}{character} {text}");
            box.m_uiWriteInput.Text = text;
            if (box.m_uiButtonSend.IsUsable)
                box.OnClickOK();
        }
    }

    /// <summary>
    /// Non-digits are dropped, so "12a" gives 12. The number is then held between 1 and 100, and a
    /// text without digits falls back to 1.
    /// </summary>
    [Theory]
    [InlineData("12a", "12")]
    [InlineData("9999", "100")]
    [InlineData("0", "1")]
    [InlineData("room", "1")]
    public void The_number_of_a_chat_room_is_one_that_there_is(string typed, string kept)
    {
        _ = new SceneObject("Chat").Add<ChatManager>();
        var box = Manager.New<UI_BMessageBox_ChannelChange>();
        box.m_inputField.Text = typed;
        Assert.Equal(kept, box.m_inputField.Text);
    }

    [Fact]
    public void Who_writes_in_a_box_that_makes_room_has_his_keys_back()
    {
        var box = UI_BMessageBox_Coupon.Show();
        Step(2);
        Assert.True(box.m_uiTextCoupon.IsEditing);
        // Stepping aside must end the editing, or the hidden field would go on taking the keys.
        box.uiFrame.StepAside(true);
        Assert.False(box.m_uiTextCoupon.IsEditing);
    }

    /// <summary>
    /// The first code has 17 characters, one too many; the others hold a hyphen, letters outside
    /// the Latin alphabet, or nothing.
    /// </summary>
    [Theory]
    [InlineData("ABCdef12345678901")]
    [InlineData("ABC-123")]
    [InlineData("쿠폰")]
    [InlineData("")]
    public void A_coupon_that_is_not_up_to_16_letters_and_digits_is_not_sent(string code)
    {
        var box = UI_BMessageBox_Coupon.Show();
        box.m_uiTextCoupon.Text = code;
        box.OnButtonConfirm();
        Assert.True(Manager.Get<UI_BMessageLine>().Exists());
    }
}
