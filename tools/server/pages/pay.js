// What the payment pages share: their language, the local server's answers, and rows of goods.
const asked = new URLSearchParams(location.search);
const isChinese = (asked.get("lang") ?? navigator.language).startsWith("zh");
const say = (chinese, english) => (isChinese ? chinese : english);
const show = (words) => (document.querySelector("output").textContent = words);

document.documentElement.lang = isChinese ? "zh" : "en";
for (const words of document.querySelectorAll("[data-zh]")) words.textContent = say(words.dataset.zh, words.dataset.en);
document.title = document.querySelector("h1").textContent;

// Nothing can be pressed until the server has answered.
async function ask(page, query) {
  const buttons = [...document.querySelectorAll("button:enabled")];
  for (const button of buttons) button.disabled = true;
  try {
    return await (await fetch(page + "?" + new URLSearchParams(query))).text();
  } catch {
    show(say("无法连接服务器，请重试", "No connection. Please try again"));
    return "";
  } finally {
    for (const button of buttons) button.disabled = false;
  }
}

function addGoods(name, more, place, press) {
  const button = document.createElement("button"), small = document.createElement("small");
  button.className = "goods";
  button.style.setProperty("--heap", Math.min(place, 4));
  small.textContent = more;
  button.append(name, small);
  button.onclick = press;
  document.querySelector("nav").append(button);
}
