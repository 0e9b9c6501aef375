/*
 * Drives the screen manager through the host and scene that the UITest base sets up, covering
 * lookup, closing, deletion, asynchronous loads, sibling order, groups, layer filters, screenshot
 * mode and the warning glow. xUnit builds a new instance of the class for each test, so a test
 * starts with its own Manager. Some effects of a call are due at once and others only after frames
 * have run, which is why assertions stand both before and after Step, Wait or Await. Moving such a
 * step changes what the test proves.
 */
using System.Numerics;
using Engine;

namespace Tests.UI;

public class ScreenTests : UITest
{
    [Fact]
    public void Screens_are_found_by_their_class_oldest_first()
    {
        var first = Manager.New<UI_TestBag>();
        var second = Manager.New<UI_TestBag>();
        Assert.Same(first, Manager.GetOrNew<UI_TestBag>());
        // Both open screens derive from UIBase, yet this gives null: a screen is found by its
        // exact class, not by a base class.
        Assert.Null(Manager.Get<UIBase>());

        first.Close();
        // Closing twice must do no harm. The closed screen stops being found at once, without a
        // step, but Exists is only checked after a frame.
        first.Close();
        Assert.Same(second, Manager.Get<UI_TestBag>());
        Step();
        Assert.False(first.Exists());
        Manager.Delete<UI_TestBag>();
        Assert.Null(Manager.Get<UI_TestBag>());
    }

    [Fact]
    public void A_screen_that_closes_while_it_is_made_hides_no_later_one()
    {
        // UI_TestStillborn closes in OnAwake, so New hands back an instance that is already
        // closed, and it must not stay registered under its class.
        Assert.True(Manager.New<UI_TestStillborn>().Closed);
        Assert.Null(Manager.Get<UI_TestStillborn>());

        // The same rule for an asynchronous load: the screen closes inside the callback that
        // delivers it. The progress flag is awaited because the load needs frames.
        Manager.NewAsync<UI_TestSkills>((_, screen) => screen.Close());
        Await(() => !Manager.IsNewAsyncInProgress<UI_TestSkills>());
        Assert.Null(Manager.Get<UI_TestSkills>());
    }

    [Theory]
    [InlineData("a click")]
    [InlineData("a timer")]
    [InlineData("a routine")]
    [InlineData("a tween")]
    [InlineData("a list")]
    public void A_screen_may_end_itself_in_the_middle_of_its_work(string where)
    {
        var screen = Manager.New<UI_TestAllies>();
        screen.Show(20);
        var other = Manager.New<UI_TestAllies>();
        other.Show(20);
        Step();
        // Hangs End on one trigger per case, with "a list" as the default. The second screen of
        // the same class stays untouched as a witness.
        switch (where)
        {
            case "a click": screen.m_Allies.SetOnClickSlot((_, _) => End()); break;
            case "a timer": screen.After(0, End); break;
            case "a routine": screen.StartRoutine(Work()); break;
            case "a tween": screen.rectTransform.MoveTo(new(9, 9), 0).WhenComplete(End); break;
            default: screen.m_Allies.SetUpdateItemDelegate((_, _) => End()); break;
        }
        // The click and the forced update run in each case, whichever trigger holds End. The
        // routine yields once before it calls End, so one step more than the first is needed.
        screen.m_Allies.GetItems<UI_TestAllyRow>()[0]!.Owner.Get<Button>()!.Click();
        screen.m_Allies.UpdateRect(true);
        Step(2);

        Assert.False(screen.Exists());
        Assert.Same(other, Manager.Get<UI_TestAllies>());
        // The surviving list must still scroll and fill its rows after its sibling vanished.
        // Logged lines begin with their level, so the prefix finds errors that were caught and
        // only logged.
        other.m_Allies.ScrollToBottom();
        Step();
        Assert.DoesNotContain(Logged, line => line.StartsWith(nameof(LogLevel.Error), StringComparison.Ordinal));

        // Destroys the owner immediately instead of at the end of a frame, so the object is gone
        // while its own callback is still running.
        void End()
        {
            screen.Close();
            screen.Owner.DestroyNow();
        }

        System.Collections.IEnumerator Work()
        {
            yield return null;
            End();
            // Leaves the routine unfinished after its owner is destroyed, so the scheduler has to
            // cope with a routine whose object is gone.
            yield return null;
        }
    }

    [Fact]
    public void A_listener_that_throws_costs_only_itself()
    {
        var opened = new List<string>();
        // The throwing listener is added first. The second one hears the screen's name only if the
        // manager catches the exception and goes on.
        Manager.OnOpenUi.Add(_ => throw new InvalidOperationException("a fault of a listener"));
        Manager.OnOpenUi.Add(opened.Add);
        Assert.True(Manager.New<UI_TestBag>().Exists());
        Assert.Equal([nameof(UI_TestBag)], opened);
    }

    [Fact]
    public void One_load_serves_all_who_wait_for_a_screen()
    {
        var told = new List<int>();
        Manager.GetOrNewAsync<UI_TestSkills>((_, _) => told.Add(1));
        Manager.GetOrNewAsync<UI_TestSkills>((_, _) => told.Add(2));
        // Waits for the first answer only and then expects both, so one finished load has to tell
        // all waiting callbacks together, in the order they asked.
        Await(() => told.Count > 0);
        Assert.Equal([1, 2], told);

        var screen = Manager.Get<UI_TestSkills>();
        Manager.GetOrNewAsync<UI_TestSkills>((_, open) => Assert.Same(screen, open));
        Manager.NewAsync<UI_TestBag>();
        // DeleteAll also has to drop a load in progress. The 30 frames afterwards give a late
        // result the time to show up wrongly.
        Manager.DeleteAll();
        Assert.False(Manager.IsNewAsyncInProgress<UI_TestBag>());
        Step(30);
        Assert.Null(Manager.Get<UI_TestBag>());
    }

    [Fact]
    public void A_scene_change_spares_marked_screens()
    {
        var kept = Manager.New<UI_TestBag>();
        kept.Owner.Add<DontDestroy>();
        Manager.New<UI_TestSkills>();
        Manager.DeleteAll();
        Step();
        Assert.Same(kept, Manager.Get<UI_TestBag>());
        Assert.Null(Manager.Get<UI_TestSkills>());
    }

    [Fact]
    public void Screens_lie_above_those_of_no_higher_priority()
    {
        var layer = Manager.GetLayer(UIFrame.Layer.OBJECT).Owner;
        // Traced by priority: a(0), then b(10) gives "ab", c(5) gives "acb", d(5) goes above its
        // equal c for "acdb", and e(-1) goes to the bottom for "eacdb".
        foreach (var (name, priority) in new[] { ("a", 0), ("b", 10), ("c", 5), ("d", 5), ("e", -1) })
            Manager.UpdateSibling(new SceneObject(name, layer), priority);
        Assert.Equal("eacdb", Names(layer));
        // A new priority moves a child that is already there: 7 lies above both fives and below
        // the ten.
        Manager.UpdateSibling(layer.FindBelow("e")!, 7);
        Assert.Equal("acdeb", Names(layer));

        static string Names(SceneObject layer)
        {
            var names = "";
            foreach (var child in layer.Children)
                names += child.Name;
            return names;
        }
    }

    [Fact]
    public void Screens_of_a_group_share_a_container()
    {
        var screens = new[] { Manager.New<UI_TestBag>(), Manager.New<UI_TestBag>() };
        foreach (var screen in screens)
        {
            screen.uiFrame.m_uiGroup = "Bags";
            // The group name is set after the screen was opened, so the parent has to be worked
            // out again by hand.
            Manager.SetParentAndGroupping(screen.uiFrame);
        }
        Assert.Equal("Bags", screens[0].Owner.Parent!.Name);
        Assert.Same(screens[0].Owner.Parent, screens[1].Owner.Parent);
    }

    [Fact]
    public void Filters_of_layers_are_restored_after_a_temporary_one()
    {
        // Before the first page opened there is no filter, and everything stays to be seen.
        Manager.RestoreLayer();
        Assert.Equal("GADGET PAGE SYSTEM POPUP DIALOG ETC", Shown());
        Assert.True(Manager.IsOnLayer(UIFrame.Layer.USER, UIFrame.SubLayer.POPUP));

        Manager.OffSubLayerExcept([UIFrame.SubLayer.PAGE, UIFrame.SubLayer.POPUP]);
        Manager.OffSubLayerExceptTemprary([UIFrame.SubLayer.ETC]);
        // This call comes while the temporary filter is in force. PAGE is shown again after
        // RestoreLayer, so the restored filter is the one from before the temporary call.
        Manager.OffSubLayer(UIFrame.SubLayer.PAGE);
        Assert.Equal("ETC", Shown());
        Manager.RestoreLayer();
        Assert.Equal("PAGE POPUP", Shown());

        string Shown() => string.Join(' ', Enumerable.Range(0, 6).Select(i => (UIFrame.SubLayer)i)
            .Where(subLayer => UIManager.IsLayerOn(Manager.GetLayerTransform(UIFrame.Layer.USER, subLayer))));
    }

    [Fact]
    public void Screens_return_to_their_places_after_each_picture_of_the_world()
    {
        var screen = Manager.New<UI_TestBag>();
        screen.rectTransform.Cover(20);
        var place = screen.Owner.LocalPosition;
        for (var i = 0; i < 2; i++)
        {
            // Entering the mode twice must not record the place outside the screen as the one to
            // return to.
            Manager.UpdateScreenShotMode([], true);
            Manager.UpdateScreenShotMode([], true);

            // Something else comes to its edge of the screen.
            place.Y = i;
            screen.Owner.LocalPosition = screen.Owner.LocalPosition with { Y = i };
            // The box's own origin lies beyond the right edge of the canvas, so the screen is out
            // of the picture though still active.
            Assert.True(Box.Of(screen.Owner).ToScreen(default).X > Canvas.Pixels.X);

            // It opens once more, as a note from a pool.
            screen.Owner.LocalPosition = place;
            // The screen was put back into view while the mode was on, so entering again has to
            // move it out once more and remember the newer place, with Y = i.
            Manager.UpdateScreenShotMode([], true);
            Assert.True(Box.Of(screen.Owner).ToScreen(default).X > Canvas.Pixels.X);
            Manager.UpdateScreenShotMode([], false);
            Assert.Equal(place, screen.Owner.LocalPosition);
        }
    }

    [Fact]
    public void The_edge_of_the_screen_glows_for_the_gravest_reason()
    {
        var warning = Manager.ScreenWarning;
        warning.Lock(ScreenWarningTypes.Fear);
        // Fear is locked first, yet low health sets the colour: the graver reason wins, not the
        // newer one. Unlocking it falls back to Fear, which is still held.
        warning.Lock(ScreenWarningTypes.LowHeath);
        var fader = Manager.Get<UI_ScreenWarningEffect>()!.Fader;
        Assert.Equal((Manager.ScreenWarningLowHeath, true), (fader.flashImage.Color, fader.isLoop));
        warning.Unlock(ScreenWarningTypes.LowHeath);
        Assert.Equal(Manager.ScreenWarningFear, fader.flashImage.Color);
        warning.Unlock(ScreenWarningTypes.Fear);
        Assert.False(fader.Owner.Active);

        // Critical damage is a single pulse: it lights the fader without counting as a lock, and
        // it ends by itself within 1.5 seconds.
        warning.Lock(ScreenWarningTypes.CriticalDamage);
        Assert.True(fader.Owner.Active && !warning.IsLock);
        Wait(1.5);
        Assert.False(fader.Owner.Active);

        // A new reason outlasts the end of the pulse before it.
        warning.Lock(ScreenWarningTypes.CriticalDamage);
        Wait(0.9);
        warning.Lock(ScreenWarningTypes.LowHeath);
        // By now 2.4 seconds have passed since the pulse began, so its end has come and must not
        // have switched off the looping glow.
        Wait(1.5);
        Assert.True(fader.Owner.Active && fader.isLoop);
    }
}
