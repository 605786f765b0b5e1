using System.Numerics;

namespace Halvanes.Tests;

/// <summary>What a page looks like: panels, buttons in all their states, texts in all their sizes.</summary>
public sealed class PagePictureTests
{
    private static readonly Colour INK = new(0x1c, 0x16, 0x38), CREAM = new(0xff, 0xf3, 0xdc);

    private HeadlessGame m_game = null!;

    [Test]
    public void APageLooksAsDrawn()
    {
        using HeadlessGame game = m_game = new();
        SceneObject page = game.World.Create("page");
        page.Add<Area>().Fill = Fill.Both;
        page.Add<Canvas>();
        AddPicture(page, "ui/white", Vector2.Zero, Vector2.Zero).Colour = new Colour(0xb4, 0xdf, 0xcf);
        page.Children[0].Get<Area>()!.Fill = Fill.Both;

        SceneObject panel = AddPicture(page, "ui/panel", new Vector2(0f, 20f), new Vector2(900f, 460f)).Object;
        AddPicture(panel, "ui/title", new Vector2(0f, 230f), new Vector2(320f, 56f));
        AddLabel(panel, "MISSIONS", new Vector2(0f, 230f), 28f, CREAM).Bold = true;
        float y = 160f;
        foreach (float size in (ReadOnlySpan<float>)[42f, 30f, 24f, 18f, 14f])
        {
            AddLabel(panel, $"Beat 12 worms: {size}", new Vector2(-220f, y), size, INK).Bold = size > 18f;
            AddLabel(panel, "AVATAR To fly", new Vector2(220f, y), size, CREAM).Outline = true;
            y -= size * 1.2f + 8f;
        }
        Label tip = AddLabel(panel, "Three hits that land make a chain, and the <color=#c04410ff>third one</color> throws.", new Vector2(0f, -60f), 20f, INK);
        tip.Wrap = true;
        tip.Object.Get<Area>()!.Size = new Vector2(300f, 60f);

        SceneObject row = game.World.Create("row", panel);
        row.Add<Area>().At = new Vector2(0f, -160f);
        Row buttons = row.Add<Row>();
        (buttons.Gap, buttons.Fit) = (16f, true);
        Button plain = AddButton(row, "button-main", "PLAY");
        Button hovered = AddButton(row, "button-choice", "LATER");
        AddButton(row, "button-buy", "<sprite=0>2 500").Interactable = false;
        Button pressed = AddButton(row, "button-free", "FREE");
        game.Step();
        game.Point(ToPixel(hovered), false);
        game.Point(ToPixel(pressed), true, 1);
        game.Step();
        Assert.That(plain.IsPressed, Is.False);
        Assert.That(game.Picture().DifferenceTo("page"), Is.Null);

        game.Step(10);
        long before = GC.GetAllocatedBytesForCurrentThread();
        game.Step(100);
        Assert.That(GC.GetAllocatedBytesForCurrentThread(), Is.EqualTo(before), "A page that stands still makes no garbage.");
    }

    private static Vector2 ToPixel(Button button) => new(button.Object.Position.X, button.Object.Position.Y);

    private Picture AddPicture(SceneObject parent, string sprite, Vector2 at, Vector2 size)
    {
        SceneObject made = m_game.World.Create(sprite, parent);
        Area area = made.Add<Area>();
        (area.At, area.Size) = (at, size);
        Picture picture = made.Add<Picture>();
        picture.Sprite = m_game.World.Content.Sprite(sprite);
        return picture;
    }

    private Label AddLabel(SceneObject parent, string text, Vector2 at, float size, Colour colour)
    {
        SceneObject made = m_game.World.Create(text, parent);
        made.Add<Area>().At = at;
        Label label = made.Add<Label>();
        (label.Text, label.Size, label.Colour) = (text, size, colour);
        return label;
    }

    private Button AddButton(SceneObject row, string sprite, string text)
    {
        Picture face = AddPicture(row, "ui/" + sprite, Vector2.Zero, new Vector2(180f, 72f));
        AddLabel(face.Object, text, new Vector2(0f, 3f), 24f, INK).Bold = true;
        Button button = face.Object.Add<Button>();
        button.Sink = 7f;
        return button;
    }
}
