namespace Halvanes.Desktop;

/// <summary>The hero's head, on the window and wherever the system lists it.</summary>
internal static class Icon
{
    private const string SHEET = "hero", PART = "vuz-head";

    /// <summary>It is cut out on another thread: the first picture doesn't wait for it.</summary>
    public static void Show(nint window, World world) => Task.Run(() =>
    {
        (byte[] pixels, int side) = Cut(world.Content.Sheet(SHEET));
        if (side > 0) world.Post(() => Sdl.SetIcon(window, pixels, side, side));
    });

    private static (byte[] Pixels, int Side) Cut(Sheet? sheet)
    {
        SheetPart part = sheet == null ? default : Array.Find(sheet.Parts, part => part.Name == PART);
        int side = Math.Max(part.Width, part.Height);
        byte[] pixels = new byte[side * side * 4];
        int left = (side - part.Width) / 2, top = (side - part.Height) / 2;
        for (int y = 0; y < part.Height; y++)
        {
            int row = ((part.Y + y) * sheet!.Width + part.X) * 4;
            sheet.Pixels.AsSpan(row, part.Width * 4).CopyTo(pixels.AsSpan(((top + y) * side + left) * 4));
        }
        return (pixels, side);
    }
}
