namespace Halvanes.Tests;

/// <summary>How pages open, lie over each other and answer.</summary>
public sealed class PageTests
{
    private static HeadlessGame OpenGame() => HeadlessGame.OpenObjects("<Object><GameLoader/></Object>");

    [Test]
    public void APageOpensAndClosesSoftly()
    {
        using HeadlessGame game = OpenGame();
        game.Step();
        UIHandler.I!.GotoMenu(typeof(UIPausePage));
        UIPausePage page = UIHandler.I.GetMenu<UIPausePage>()!;
        Group group = page.Object.Get<Group>()!;
        Assert.That(group.Alpha, Is.Zero);
        Assert.That(game.StepUntil(() => group.Alpha > 0.9f), Is.EqualTo(0.3f).Within(0.04f));
        Assert.That(game.StepUntil(() => group.Alpha == 1f), Is.EqualTo(0.4f).Within(0.06f));

        UIHandler.I.PopMenu();
        Assert.That(page.IsVisible(), Is.True);
        Assert.That(game.StepUntil(() => !page.IsVisible()), Is.EqualTo(0.5f).Within(0.06f));
    }

    [Test]
    public void TheWayBackLeadsThroughThePagesBefore()
    {
        using HeadlessGame game = OpenGame();
        game.Step();
        UIHandler handler = UIHandler.I!;
        handler.GotoMenu(typeof(UIPausePage));
        handler.GotoMenu(typeof(UIReward));
        handler.GotoMenu(typeof(UIPage));    // nobody has registered that
        Assert.That(handler.IsCurrMenu(typeof(UIReward)), Is.True);
        handler.GotoMenu(typeof(UIInformPage), bReplaceLast: true);
        handler.PopMenu();
        Assert.That(handler.IsCurrMenu(typeof(UIPausePage)), Is.True);
        Assert.That(handler.GetMenu<UIPausePage>()!.IsEnabled(), Is.True);
        handler.PopMenu();
        handler.PopMenu();
        Assert.That(handler.GetCurrMenu().Exists(), Is.False);
    }

    /// <summary>The usual question, and the usual piece of news.</summary>
    [TestCase("SecondaryButton", MB.YES)]
    [TestCase("TertiaryButton", MB.NO)]
    [TestCase("PrimaryButton", MB.NO)]
    [TestCase("DarkPanel", MB.NO)]
    [TestCase("Escape", MB.NO)]
    public void AQuestionIsAnsweredOnce(string answer, MB expected)
    {
        using HeadlessGame game = OpenGame();
        Asker asker = game.World.Create("Asker").Add<Asker>();
        asker.Show(true);
        UIMessageBox.Ask("QUIT_GAME", "QUIT_GAME_DESC", asker, "EXIT_GAME");
        game.Step(30);
        Assert.That(game.Sees("QUIT_GAME") && game.Sees("MB_YES") && game.Sees("MB_NO"), Is.True);
        if (answer == "Escape") game.Press(Key.Escape);
        else if (answer == "DarkPanel") game.Touch(new System.Numerics.Vector2(20f, 20f));
        else game.Click(answer);
        Assert.That(asker.Answers, Is.EqualTo(new[] { (expected, "EXIT_GAME") }));
        game.StepUntil(() => !game.Sees("QUIT_GAME"));
    }

    [Test]
    public void ASingleAnswerStandsInTheMiddle()
    {
        using HeadlessGame game = OpenGame();
        game.Step();
        UIMessageBox.Tell("NO_VIDEO_ADS", "NO_VIDEO_ADS_DES");
        game.Step(60);
        UIMessageBox box = UIMessageBox.instance!;
        Assert.That(box.m_secondaryButton.Position.X, Is.EqualTo(game.World.Screen.CanvasSize.X / 2f).Within(1f));
        Assert.That(box.m_tertiaryButton.IsOn, Is.False);
    }

    [Test]
    public void ANoticeGoesByItself()
    {
        using HeadlessGame game = OpenGame();
        game.Step();
        UIInformPage.instance!.ShowText("Hello", true, false);
        game.Step(20);
        Assert.That(game.Sees("Hello"), Is.True);
        game.StepUntil(() => !UIInformPage.instance!.IsEnabled());
        UIInformPage.instance!.ShowText("Hello", false, true);
        game.Step(200);
        game.Click("DarkPanel");
        Assert.That(UIInformPage.instance!.IsEnabled(), Is.False);
    }

    /// <summary>A finger may miss by 35 units, a mouse hits what it points at, and the nearer of two neighbours is meant.</summary>
    [TestCase(30f, 1, "A")]
    [TestCase(40f, 1, "")]
    [TestCase(30f, 0, "")]
    [TestCase(-120f, 1, "A")]
    [TestCase(-130f, 1, "B")]
    public void FingersMayMissALittle(float beside, int pointer, string expected)
    {
        using HeadlessGame game = HeadlessGame.OpenObjects("""
            <Object fill="Both"><Canvas/><RadiusRaycaster/>
              <Object name="A" size="100,100"><Picture sprite="ui/white"/><Button/><RadiusTouchUI/></Object>
              <Object name="B" size="100,100" at="-150,0"><Picture sprite="ui/white"/><Button/><RadiusTouchUI/></Object>
            </Object>
            """);
        string clicked = "";
        foreach (string name in (ReadOnlySpan<string>)["A", "B"]) game.World.Find(name)!.Get<Button>()!.Clicked += button => clicked += button.Object.Name;
        System.Numerics.Vector2 place = game.World.Screen.Size / 2f + new System.Numerics.Vector2(50f + beside, 0f);
        game.Point(place, true, pointer);
        game.Step();
        game.Point(place, false, pointer);
        game.Step();
        Assert.That(clicked, Is.EqualTo(expected));
    }

    private sealed class Asker : UIPage
    {
        public List<(MB, string)> Answers { get; } = [];

        public override void OnMessageReceiver(MB buttonSent, string sID) => Answers.Add((buttonSent, sID));
    }
}
