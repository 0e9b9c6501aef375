/*
 * Tests how GameCommandTranslator merges the input of two direction pads into commands. The
 * constructor registers the test itself as the listener, so that the commands land in heard; the
 * tests then push input into the pads, call Step and read that list.
 */
using Engine;
using Button = GameCommand.Button;

namespace Tests.World;

public sealed class CommandTests : HostTest, GameCommand.Listener
{
    private readonly List<GameCommand.Info> heard = [];
    private readonly GameCommandTranslator translator;
    private readonly InputListenBehaviourDirectionPad first, second;

    public CommandTests()
    {
        translator = new SceneObject("actor").Add<GameCommandTranslator>();
        translator.RegisterCommandListener(this);
        first = translator.AddListenerType<InputListenBehaviourDirectionPad>();
        second = translator.AddListenerType<InputListenBehaviourDirectionPad>();
    }

    void GameCommand.Listener.OnInput(GameCommand.Info commandInfo) => heard.Add(commandInfo);

    [Theory]
    [InlineData(0.4f, 1f, -1f)]
    [InlineData(1f, 1f, 1f)]
    [InlineData(0f, 0f, 0f)]
    public void The_control_that_is_pushed_furthest_steers_and_all_buttons_count(float firstRatio, float secondRatio, float horizontal)
    {
        // The pads push in opposite directions, so the sign tells which one has won: 0.4 against 1
        // gives -1, from the second. In a tie the first one wins.
        first.OnInputUIControl(1, 0, firstRatio);
        second.OnInputUIControl(-1, 0, secondRatio);
        second.OnInputUIActionOn(Button.Skill1);
        Step();

        var command = Assert.Single(heard);
        Assert.Equal((horizontal, Button.Move | Button.Skill1), (command.HorizontalMove, command.codeFlag));
    }

    [Fact]
    public void Quiet_controls_and_a_lock_each_clear_once()
    {
        first.OnInputUIActionOn(Button.Attack);
        Step(4);
        translator.Lock();
        first.OnInputUIActionOn(Button.Evasion);
        Step(2);
        // Four steps give one Attack and one Clear; the locked steps add a single Clear and no
        // Evasion.
        Assert.Equal([Button.Attack, Button.Clear, Button.Clear], heard.Select(command => command.codeFlag));

        translator.UnregisterCommandListener();
        translator.Unlock();
        Step(2);
        Assert.Equal(3, heard.Count);
    }
}
