/*
 * Plays the card presentation of BoxOpenDirector in a running game and checks that the field, the
 * input and the play screen come back however it ends. ElevenCards goes through one long walk: a
 * tap that comes too early, a narrower window, a monster behind a card, a cut-scene in the middle,
 * a second use over the main menu, the loss of the director and an empty list. Director, stage and
 * the count of closings are carried from step to step, so the order matters. TurnCard is the short
 * form for other tests, with a single card.
 */
using System.Numerics;
using Engine;

namespace Tests.Presentation;

public class BoxWalks
{
    /// <summary>
    /// Asserted both ways: false while the cards cover the field, true once the game is back.
    /// </summary>
    private static bool IsPlayScreenSeen => UIManager.IsLayerOn(UIManager.instance.GetLayerTransform(UIFrame.Layer.USER, UIFrame.SubLayer.GADGET));

    [Fact]
    public void Eleven_cards_are_turned_and_every_way_out_gives_the_game_back() => Walk.Run(ElevenCards);

    /// <summary>Turns the one card that is about to be shown, and closes it.</summary>
    internal static void TurnCard(Walk walk)
    {
        var stage = walk.Await<BoxOpenDirection>(static stage => stage.IsPossableOpenCard);
        // Taken before the tap, so that a click which falls through the card and sends the hero
        // walking shows up as a distance below.
        var place = walk.Player.Owner.Position;
        walk.Keep("CardFaceDown");
        Tap(walk, stage, 0);
        walk.Await(() => walk.Sees("m_CloseButtonOnCenterPosition"), seconds: 6);
        walk.Keep("CardTurned");
        walk.Press(Key.Enter);
        walk.StepSeconds(1);
        AssertGameIsBack();
        Assert.True(Vector3.Distance(place, walk.Player.Owner.Position) < 0.1f, "The click on the card moved the hero.");
    }

    private static void ElevenCards()
    {
        using var walk = Walk.InField();
        // Serials count from 1 in list order, so 110110 gets 1 and 187603 gets 11; no two items
        // share one.
        InvenItem[] items = [.. new uint[] { 110110, 181200, 3000400, 181400, 110121, 181500, 180013, 181600, 187501, 187402, 187603 }
            .Select(static (index, serial) => new InvenItem { dwItemIndex = index, itemSerial = serial + 1, wStackCnt = 1 })];
        var (director, closings) = (BoxOpenDirector.Create(), 0);
        director.OnClose.Add(() => closings++);

        director.StartDirection(null, items);
        var stage = walk.Await<BoxOpenDirection>();
        // The stage exists but does not accept taps yet, so this one must leave the first card
        // closed.
        Tap(walk, stage, 0);
        Assert.False(stage.m_cards[0].m_isOpened, "It is too early.");
        walk.Await(() => stage.IsPossableOpenCard);
        walk.Keep("FaceDown");

        // The outer cards stay in view when the window gets narrower.
        var (width, height) = (walk.Display.Width, walk.Display.Height);
        walk.Display.Resize(960, 768);
        walk.Step(2);
        // Dividing by the canvas width gives a share of the screen: on 960 pixels, each card's
        // centre must lie between 48 and 912.
        Assert.All(stage.m_cards, card => Assert.InRange(stage.m_camera.WorldToScreen(card.m_cardTransform.Position).X / Canvas.Pixels.X, 0.05f, 0.95f));
        walk.Display.Resize(width, height);
        walk.Step(2);

        // Whoever stands behind a card is not chosen with it.
        var disguised = stage.m_cards.First(static card => card.CardType != card.DisplayCardType);
        var (eye, direction) = Camera.Main!.RayThrough(stage.m_camera.WorldToScreen(disguised.m_cardTransform.Position).AsVector2());
        // The monster is pinned 5 units along the main camera's ray through the very point that is
        // tapped next, so a click that passes through the card would choose it as target.
        Bystanders.Pin(MonsterManager.instance.MonstersByFieldObjectID.Values.First(static monster => monster.Owner.Active), eye + 5 * direction - Vector3.UnitY / 2);
        Tap(walk, stage, stage.m_cards.IndexOf(disguised));
        Assert.False(((PlayerController)walk.Player.Controllers.BController).IsManualTargetExist());
        walk.StepSeconds(1.2);
        walk.Keep("TrueRank");
        // The tap has been played, yet the true rank is still to come. The cut-scene below begins
        // in this state.
        Assert.False(disguised.IsVisuallyOpened);

        // It goes on under a cut-scene.
        CutsceneEndTests.Add(9001, seconds: 1.5f, ["0|UICinemaMask_Open|"]);
        MovieSceneManager.instance.PlayMoveScene(9001, MovieSceneManager.PlayMode.StopAndPlay);
        // The stage's camera and canvases must be off while the cut-scene plays and return with
        // its end.
        walk.Await(() => !stage.m_camera.IsLive, "the cut-scene", seconds: 1);
        Assert.DoesNotContain(stage.Owner.GetAllBelow<Canvas>(), static canvas => canvas.IsLive);
        walk.Await(() => stage.m_camera.IsLive, "its end", seconds: 3);
        // Nobody has tapped the card again, so it can only have opened by itself while the
        // cut-scene ran.
        Assert.True(disguised.IsVisuallyOpened);
        AssertNothingOfTheField();
        walk.Keep("AfterCutscene");
        walk.Press("m_openAllButton");
        walk.StepSeconds(0.9);
        walk.Keep("Turning");
        Close(walk, "AllTurned");
        AssertGameIsBack();

        // The cards are used again, face down, over the main menu; this time the screen that owns the director goes first.
        UIManager.instance.PageController.Open<UIPage_MainMenu>();
        Configuration.ScreenResolution = Configuration.BasicOption.LOW;
        // The variable stage is not fetched again: the same object has to serve the second,
        // shorter list.
        director.StartDirection(null, items[..3]);
        walk.Await(() => stage.IsPossableOpenCard);
        Assert.False(GameApp.instance.m_ImageRenderedScene!.IsLive || IsPlayScreenSeen, "The field lies over the cards.");
        walk.Keep("Three");
        // Leaving this scope ends the cut-scene mode before the next assertion. That must not
        // switch on input or play screen while the cards still lie over the field.
        using (new MovieSceneManager.MovieSceneModeScope(MovieSceneManager.UIFlag.ALL))
            MovieSceneManager.instance.OffUILayerExcept([]);
        Assert.False(InputManager.instance.Enabled || IsPlayScreenSeen, "A cut-scene has brought the play screen back over the cards.");
        CameraController.instance.DoFadingBackground(false);
        AssertNothingOfTheField();
        // The director goes without any press on a close button. The main menu is still open then,
        // so it is left before the game is checked.
        director.Owner.Destroy();
        walk.StepSeconds(1);
        UIManager.instance.PageController.BackToFirst();
        AssertGameIsBack();
        Assert.True(GameApp.instance.m_ImageRenderedScene.IsLive);

        // The flag is raised by hand so that the check below shows that it is cleared. With no
        // items, StartDirection has to close at once, without a step in between.
        BoxOpenDirector.IsRunning = true;
        director = BoxOpenDirector.Create();
        director.OnClose.Add(() => closings++);
        director.StartDirection(null, []);
        // One closing comes from Escape in the first round and one from the empty list; destroying
        // the director has not counted as one.
        Assert.Equal(2, closings);
        AssertGameIsBack();
        walk.Keep("Field");
    }

    private static void Tap(Walk walk, BoxOpenDirection stage, int card) => walk.Click(stage.m_camera.WorldToScreen(stage.m_cards[card].m_cardTransform.Position).AsVector2());

    private static void Close(Walk walk, string picture)
    {
        // The button appears only when the cards have been turned, so waiting for it also waits
        // for them. Escape closes here, where TurnCard uses Enter.
        walk.Await(() => walk.Sees("m_CloseButtonOnCenterPosition"), seconds: 6);
        walk.Keep(picture);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
    }

    /// <summary>
    /// A main camera that draws no layer cannot show the field behind the cards.
    /// </summary>
    private static void AssertNothingOfTheField() => Assert.True(Camera.Main!.SeenLayers == 0, "The field is seen between the cards.");

    private static void AssertGameIsBack()
    {
        var screens = UIManager.instance;
        Assert.False(BoxOpenDirector.IsRunning);
        Assert.True(InputManager.instance.Enabled && Camera.Main!.SeenLayers != 0 && screens.Get<DirectionPadTouchArea>()!.IsLive);
        Assert.True(IsPlayScreenSeen);
    }
}
